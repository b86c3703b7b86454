import type { Store } from '@/data/store'

/** Two by two pixels, lossy. */
const webP =
  'data:image/webp;base64,UklGRjoAAABXRUJQVlA4IC4AAACyAgCdASoCAAIALmk0mk0iIiIiIgBoSygABc6WWgAA/veff/0PP8bA//LwYAAA'

export async function probeWebP(store: Store) {
  if (store.getters['client-device/isSupportWebp']) return
  const picture = new Image()
  await new Promise(resolve => {
    picture.onload = picture.onerror = resolve
    picture.src = webP
  })
  if (picture.height === 2) await store.dispatch('client-device/updSupportWebPStatus', true)
}

export async function probeWebM(store: Store) {
  if (store.getters['client-device/isSupportWebm']) return
  const answer = document.createElement('video').canPlayType('video/webm; codecs="vp8, vorbis"')
  if (answer) await store.dispatch('client-device/updSupportWebMStatus', true)
}
