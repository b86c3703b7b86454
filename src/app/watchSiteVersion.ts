import type { Store } from '@/data/store'

/**
 * As long as the page is open, asks again and again whether there is a new version of the site; sooner if there was no
 * answer.
 */
export async function watchSiteVersion(store: Store) {
  const isAnswered = await store.dispatch('versions/checkVersion')
  setTimeout(watchSiteVersion, isAnswered ? 22_500 : 10_000, store)
}
