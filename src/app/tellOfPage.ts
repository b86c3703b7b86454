import type { RouteLocationNormalized } from 'vue-router'
import type { Application } from '@/core/application'
import type { Store } from '@/data/store'

/** Other filters change a listing's path, too, but the page stays. */
const subjectOf = ({ name, path, meta }: RouteLocationNormalized, { state }: Store) =>
  meta.rootComponent === 'catalog' ? `${String(name)} ${state.category.preparedListing}` : path

/**
 * Once another page shows, who hears the shop is told its name, and the keyboard goes on from its beginning. What covers
 * the page, and a field that the page itself has chosen, keep the focus.
 */
export function tellOfPage({ router, store }: Application, to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const before = subjectOf(from, store)
  const stop = router.afterEach((ended, _from, failure) => {
    if (ended !== to) return
    stop()
    // By then the page has its heading, and what lay over the one before has closed.
    if (!failure && subjectOf(to, store) !== before) setTimeout(tell, 100)
  })

  function tell() {
    const main = document.querySelector('main')
    store.commit('ui/setPageTitle', main?.querySelector('h1')?.textContent || document.title)
    if (!main || store.getters['ui/isHeld'] || main.contains(document.activeElement)) return
    main.tabIndex = -1
    main.focus({ preventScroll: true })
  }
}
