import type { Application } from '@/core/application'
import type { Store } from '@/data/store'

/** Two by two pixels, lossy. */
const webP =
  'data:image/webp;base64,UklGRjoAAABXRUJQVlA4IC4AAACyAgCdASoCAAIALmk0mk0iIiIiIgBoSygABc6WWgAA/veff/0PP8bA//LwYAAA'

/** Gives the function that tells the store which pictures and videos this browser shows. */
async function probe({ dispatch }: Store) {
  const picture = new Image()
  await new Promise(resolve => {
    picture.onload = picture.onerror = resolve
    setTimeout(resolve, 500) // a browser whose pictures are switched off tells neither
    picture.src = webP
  })
  const isWebMPlayed = !!document.createElement('video').canPlayType('video/webm; codecs="vp8, vorbis"')
  return () => {
    if (picture.height === 2) void dispatch('client-device/updSupportWebPStatus', true)
    if (isWebMPlayed) void dispatch('client-device/updSupportWebMStatus', true)
  }
}

export const probeMedia = async (store: Store) => (await probe(store))()

/** On a page that is there already this counts from the next page on, or its pictures would load twice. */
export async function probeMediaForNextPage({ store, router }: Application) {
  const save = await probe(store)
  const stop = router.afterEach((_to, _from, failure) => {
    if (failure) return
    stop()
    save()
  })
}
