import type { RouteLocationNormalized } from 'vue-router'
import type { Application } from '@/core/application'
import type { Store } from '@/data/store'

/** Names the subject of a page. Filters change a listing's path, but not its subject. */
const subjectOf = ({ name, path, meta }: RouteLocationNormalized, { state }: Store) =>
  meta.rootComponent === 'catalog' ? `${String(name)} ${state.category.currentCatalogPageKey}` : path

/**
 * After a navigation, has screen readers say the new page's name, and puts the focus at its beginning. If something
 * covers the page, or the page has focused a field itself, the focus stays there.
 */
export function tellOfPage(application: Application, to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const { router, store } = application
  const before = subjectOf(from, store)
  application.whenArrived(() => {
    // A moment later, the page has its heading, and what covered the old one has closed.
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
