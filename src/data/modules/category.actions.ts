/*
 * Fetches the menu of categories into the store with two commits, one for each list; a failure is
 * only logged, so the dispatching code isn't rejected.
 */
import { getEsTaskClient } from '../clients/client'
import { categoryEndpoints } from '../endpoints/categoryEndpoints'
import { logFailure } from '../logFailure'
import type { SidebarMenuReply } from '../records/category'
import type { Store } from '../store'

/** Loads the menu of categories once. */
export async function fetchSidebarMenu({ getters, commit }: Store) {
  // An empty reply or a failure leaves this list empty, so the next call asks again.
  if (getters['category/getSidebarNavigationCategoryList'].length) return
  try {
    const menu = await getEsTaskClient().get<SidebarMenuReply>(categoryEndpoints.fetchSidebarMenu)
    commit('category/UPD_SIDEBAR_MENU', { categoryList: menu.mainNavigation ?? [] })
    commit('category/UPD_ADDITIONAL_SIDEBAR_MENU', { categoryList: menu.additionalNavigation ?? [] })
  } catch (failure) {
    logFailure(failure, 'Ошибка при получении меню категорий. Ошибка: ', ['category', 'fetchSidebarMenu'])
  }
}
