import type { RouteLocationNormalized } from 'vue-router'
import type { Application } from '@/core/application'
import type { Store } from '@/data/store'

/** Names what a page shows. Filters change a listing's path, but not its subject. */
function subjectOf({ name, path, meta }: RouteLocationNormalized, { state: { ui, category } }: Store) {
  if (ui.errorStatus) return `${ui.errorStatus} ${path}`
  return meta.rootComponent === 'catalog' ? `${String(name)} ${category.currentCatalogPageKey}` : path
}

/** After a navigation, `announcePage` if the new page shows something else. */
export function tellOfPage(application: Application, to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const { router, store } = application
  const before = subjectOf(from, store)
  application.whenArrived(() => {
    if (router.currentRoute.value === to) announcePage(store, () => subjectOf(to, store) !== before)
  })
}

/**
 * Has screen readers say the page's name, and puts the focus at its beginning. If something covers the page, or the page
 * has focused a field itself, the focus stays there.
 */
export function announcePage(store: Store, isNew = () => true) {
  // A moment later, the page has its heading, and what covered the old one has closed.
  setTimeout(() => {
    if (!isNew()) return
    const main = document.querySelector('main')
    store.commit('ui/setPageTitle', main?.querySelector('h1')?.textContent || document.title)
    if (!main || store.getters['ui/isHeld'] || main.contains(document.activeElement)) return
    main.tabIndex = -1
    main.focus({ preventScroll: true })
  }, 100)
}
