import type { Application } from '@/core/application'
import type { Store } from '@/data/store'

/** A lossy picture of two by two pixels. */
const webP =
  'data:image/webp;base64,UklGRjoAAABXRUJQVlA4IC4AAACyAgCdASoCAAIALmk0mk0iIiIiIgBoSygABc6WWgAA/veff/0PP8bA//LwYAAA'

/** Finds out which pictures and videos this browser can show. Gives a function that puts the result into the store. */
async function probe({ dispatch }: Store) {
  const picture = new Image()
  await new Promise(resolve => {
    picture.onload = picture.onerror = resolve
    setTimeout(resolve, 500) // with pictures switched off, neither event comes
    picture.src = webP
  })
  const isWebMPlayed = !!document.createElement('video').canPlayType('video/webm; codecs="vp8, vorbis"')
  return () => {
    if (picture.height === 2) void dispatch('client-device/updSupportWebPStatus', true)
    if (isWebMPlayed) void dispatch('client-device/updSupportWebMStatus', true)
  }
}

export const probeMedia = async (store: Store) => (await probe(store))()

/** On a page that already shows, this counts only from the next page on. Otherwise, its pictures would load twice. */
export async function probeMediaForNextPage({ store, router }: Application) {
  const save = await probe(store)
  const stop = router.afterEach((_to, _from, failure) => {
    if (failure) return
    stop()
    save()
  })
}
