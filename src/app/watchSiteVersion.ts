import type { Store } from '@/data/store'

/** Asks for as long as the page is open whether the site has been renewed; sooner when the last question got no answer. */
export async function watchSiteVersion(store: Store) {
  const isAnswered = await store.dispatch('versions/checkVersion')
  setTimeout(watchSiteVersion, isAnswered ? 22_500 : 10_000, store)
}
