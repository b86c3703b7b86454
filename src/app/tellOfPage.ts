import type { RouteLocationNormalized } from 'vue-router'
import type { Application } from '@/core/application'
import type { Store } from '@/data/store'

/** What tells one page from another. Filters change a listing's path, but not the page. */
const subjectOf = ({ name, path, meta }: RouteLocationNormalized, { state }: Store) =>
  meta.rootComponent === 'catalog' ? `${String(name)} ${state.category.currentCatalogPageKey}` : path

/**
 * After a navigation, has screen readers say the page's name, and moves the focus to its beginning. What covers the
 * page, and a field that the page itself has focused, keep the focus.
 */
export function tellOfPage(application: Application, to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const { router, store } = application
  const before = subjectOf(from, store)
  application.whenArrived(() => {
    // Wait until the new page has its heading, and what covered the old one has closed.
    if (router.currentRoute.value === to) setTimeout(tell, 100)
  })

  function tell() {
    if (subjectOf(to, store) === before) return
    const main = document.querySelector('main')
    store.commit('ui/setPageTitle', main?.querySelector('h1')?.textContent || document.title)
    if (!main || store.getters['ui/isHeld'] || main.contains(document.activeElement)) return
    main.tabIndex = -1
    main.focus({ preventScroll: true })
  }
}
