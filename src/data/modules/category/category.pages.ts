/*
 * Loads what the catalogue's pages show: categories, brands, banners, recommendations, the menu
 * and the tabs. The usual path is to ask the server, pass the reply through `refuseError` and a
 * normalizer, and commit the parts one by one. Failures of banners and of the menu are only
 * logged; the other actions that log also throw, so that the caller learns of it. Banners,
 * recommendations and the homepage variant go through other modules by `dispatch`.
 */
import { isServer } from '@/core/application'
import { newestOnly } from '@/core/newestOnly'
import { normalizeBrands } from '../../answers/normalizeBrands'
import { normalizeBreadcrumbs } from '../../answers/normalizeBreadcrumbs'
import { normalizeCatalogTabs } from '../../answers/normalizeCatalogTabs'
import { normalizeCategory } from '../../answers/normalizeCategory'
import { normalizeCategoryNodes } from '../../answers/normalizeCategoryNodes'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient } from '../../clients/client'
import { categoryEndpoints } from '../../endpoints/categoryEndpoints'
import { getCurrentCityId } from '../../getCurrentCityId'
import { logFailure } from '../../log/logFailure'
import type {
  BrandPageReply,
  CatalogTabsQuery,
  CategoryPageReply,
  CategoryTreeNode,
  SidebarMenuReply,
} from '../../records/category'
import type { Store } from '../../store'
import { buildBrandBreadcrumbs, buildCategoryBreadcrumbs } from './breadcrumbs'
import { defaultCategoryView, fancyCategoryView } from './categoryViews'

const deviceOf = ({ getters }: Store) => (getters['client-device/isMobile'] ? 'mobile' : 'desktop')

/** The fields that a listing's links need of other categories: the rest would only make the page heavier. */
const keepLinked = (nodes: CategoryTreeNode[]): CategoryTreeNode[] =>
  nodes.map(node => ({
    id: node.id,
    name: node.name,
    slug: node.slug,
    level: node.level,
    parent_id: node.parent_id,
    category_belongs_menu: node.category_belongs_menu,
    neighbors_mobile_image: node.neighbors_mobile_image,
    neighbors_desktop_image: node.neighbors_desktop_image,
    children_data: keepLinked(node.children_data),
  }))

/** Loads a category with everything around its listing. */
export async function fetchCurrentCategoryPage(store: Store, { urlPath }: { urlPath: string }) {
  const { commit } = store
  try {
    // A missing value put into an address turns into the text "undefined", so such a path is
    // refused before any request. The error lands in the catch below and is logged like a failed
    // request.
    if (!urlPath || urlPath.includes('undefined')) throw new Error('Url path is not available')
    const question = { urlPath, cityId: getCurrentCityId(), device: deviceOf(store) }
    const path = categoryEndpoints.fetchCurrentCategoryPage
    const reply = refuseError(await getEsTaskClient().post<CategoryPageReply | null>(path, question))
    if (!reply?.category) throw new Error('CATEGORY query returned empty result')

    const category = normalizeCategory(reply.category)
    // Without an id the category in the store stays as it was, though the steps below still run.
    if (category.id) commit('category/UPD_CURRENT_CATEGORY', category)
    // The commit above comes first, so that `redirect_url` can be read from the store. Neighbours,
    // view and breadcrumbs aren't touched for a category that only leads elsewhere.
    if (category.redirect_url) return
    // A category's own number of columns replaces the number in use, except on mobile; 0 or none
    // keeps the present one. The direct commit leaves out the storing that
    // `setSelectedNumberOfCards` does, so the visitor's remembered choice survives.
    if (question.device !== 'mobile' && category.grid_cols) {
      commit('category/CATEGORY_SET_SELECTED_NUMBER_OF_CARDS', category.grid_cols)
    }
    commit('category/UPD_NEIGHBORS', keepLinked(normalizeCategoryNodes(reply.neighbors)))
    commit('category/UPD_NEIGHBORS_LAST_LEVEL', keepLinked(normalizeCategoryNodes(reply.neighborsLastLevel)))
    commit('category/UPD_CHILDS_NAVIGATION', keepLinked(normalizeCategoryNodes(reply.childsNavigation)))
    commit('category/UPD_NAVIGATION_CATEGORY_LIST', keepLinked(normalizeCategoryNodes(reply.categoriesNavigation)))
    const view = category.fancy_view_show_rules ? fancyCategoryView : defaultCategoryView
    // Written for ordinary categories too, or the fancy view of the category before would stay.
    commit('category/UPDATE_CURRENT_CATEGORY_VIEW', view)
    commit('category/UPD_CATEGORY_BREADCRUMBS', buildCategoryBreadcrumbs(normalizeBreadcrumbs(reply.breadcrumbs)))
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при загрузке категории. Ошибка: ', ['category', 'fetchCurrentCategoryPage'])
  }
}

/**
 * Takes the same path as `fetchCurrentCategoryPage`, but writes only the category, the navigation
 * list and the breadcrumbs, and doesn't trim the navigation with `keepLinked`.
 */
export async function fetchCurrentBrandPage(store: Store, { urlKey }: { urlKey: string }) {
  const { commit } = store
  try {
    const question = { urlKey, cityId: getCurrentCityId(), device: deviceOf(store) }
    const path = categoryEndpoints.fetchCurrentBrandPage
    const reply = refuseError(await getEsTaskClient().post<BrandPageReply | null>(path, question))
    if (!reply?.category) throw new Error('BRAND CATEGORY query returned empty result')

    const category = normalizeCategory(reply.category)
    if (category.id) commit('category/UPD_CURRENT_CATEGORY', category)
    commit('category/UPD_NAVIGATION_CATEGORY_LIST', normalizeCategoryNodes(reply.categoriesNavigation))
    commit('category/UPD_CATEGORY_BREADCRUMBS', buildBrandBreadcrumbs(normalizeBreadcrumbs(reply.breadcrumbs)))
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при загрузке бренда. Ошибка: ', ['category', 'fetchCurrentBrandPage'])
  }
}

export const clearBannerListing = ({ commit }: Store) => commit('category/UPD_BANNERS_LIST', { banners: {} })

/** The banners that stand among the products. */
export async function loadBannersCatalog({ commit, dispatch }: Store, { bannerIds }: { bannerIds: number[] }) {
  try {
    const banners = await dispatch('banner-slider/loadBanners', { key: 'banner_id', values: bannerIds })
    // Finding no banners leaves the store's list as it is; emptying it is left to
    // `clearBannerListing`.
    if (!banners.length) return
    // Keyed by `banner_id`, so of two banners with the same id the later one stays.
    commit('category/UPD_BANNERS_LIST', {
      banners: Object.fromEntries(banners.map(banner => [banner.banner_id, banner])),
    })
  } catch (failure) {
    const tags = ['category', 'loadBannersCatalog']
    logFailure(failure, 'Ошибка при получении banners-category. Ошибка: ', tags, { bannerIds })
  }
}

/** Loads the products that a category recommends, and their place among its own. */
export async function fetchRecommendationInfo(
  { commit, dispatch }: Store,
  query: { recommendationProductList?: string[]; size?: number },
) {
  try {
    const index = await dispatch('product/loadCategoryRecommendationInfo', query)
    // A missing place becomes 0, the value that the state starts with, so the field stays a
    // number.
    commit('category/UPD_RECOMMENDATION_BEFORE_INDEX', index ?? 0)
  } catch (failure) {
    const tags = ['category', 'fetchRecommendationInfo']
    throw logFailure(failure, 'Ошибка при получении информации о рекомендациях. Ошибка: ', tags)
  }
}

/** Loads the menu of categories once: on a server only its top row, to which pages have links. */
export async function fetchSidebarMenu({ state, commit }: Store) {
  const { categories, isWhole } = state.category.sidebarNavigation
  // In a browser only `isWhole` stops the request, so the top row that came with a rendered page
  // doesn't prevent loading the rest. On a server any filled list is enough.
  if (isWhole || (isServer && categories.length)) return
  try {
    const menu = refuseError(await getEsTaskClient().get<SidebarMenuReply | null>(categoryEndpoints.fetchSidebarMenu))
    const categoryList = normalizeCategoryNodes(menu?.mainNavigation)
    // Leaves `isWhole` out and skips the additional menu, so that the browser still asks for both.
    if (isServer) return commit('category/UPD_SIDEBAR_MENU', { categoryList: categoryList.map(toTopRow) })
    // An empty menu isn't marked as whole, so the next call tries again.
    commit('category/UPD_SIDEBAR_MENU', { categoryList, isWhole: categoryList.length > 0 })
    commit('category/UPD_ADDITIONAL_SIDEBAR_MENU', { categoryList: normalizeCategoryNodes(menu?.additionalNavigation) })
  } catch (failure) {
    logFailure(failure, 'Ошибка при получении меню категорий. Ошибка: ', ['category', 'fetchSidebarMenu'])
  }
}

/**
 * `children_count` stays although `children_data` is emptied, so an entry can still tell that it
 * has children. The constant stands below its use, which works because `fetchSidebarMenu` runs
 * only after the file has been evaluated.
 */
const toTopRow = ({ id, name, slug, level, children_count }: CategoryTreeNode): CategoryTreeNode => ({
  id,
  name,
  slug,
  level,
  children_count,
  children_data: [],
})

/** Fills the catalogue's own page: its tabs at first, afterwards one tab's categories. */
export async function createCatalog({ state, commit, dispatch }: Store, query: CatalogTabsQuery) {
  // Has to be taken before the request, so that a later call can outdate this one while it waits.
  // If tab 2 is asked for after tab 1 and answers first, the late answer for tab 1 is dropped.
  const isNewest = newestOnly(state, 'catalog')
  try {
    const { menuTabsList, categoryList, activeTabId, activeVariant } = normalizeCatalogTabs(
      refuseError(await getEsTaskClient().post(categoryEndpoints.createCatalog, query)),
    )
    if (!isNewest()) return
    // Only a call without an id writes the tabs; choosing one of them replaces the categories and
    // leaves the row of tabs alone.
    if (menuTabsList && !query.id) commit('category/UPDATE_CATALOG_MENU_TABS_LIST', menuTabsList)
    if (categoryList) commit('category/UPDATE_CATALOG_CATEGORY_LIST', categoryList)
    if (activeTabId) commit('category/UPDATE_CATALOG_ACTIVE_TAB_ID', activeTabId)
    if (activeVariant) await dispatch('homepage/setHomepageVariant', activeVariant)
  } catch (failure) {
    // The list is emptied only for the newest call, since an older one that fails late would wipe
    // what the newer has filled. The error is logged and thrown in both cases.
    if (isNewest()) commit('category/UPDATE_CATALOG_CATEGORY_LIST', [])
    throw logFailure(failure, 'Ошибка получения данных для каталога. Ошибка: ', ['category', 'createCatalog'])
  }
}

export async function fetchBrandsList({ commit }: Store) {
  try {
    const brands = normalizeBrands(refuseError(await getEsTaskClient().get(categoryEndpoints.fetchBrandsList)))
    // An empty answer isn't written, so brands that were loaded before stay.
    if (brands.length) commit('category/UPDATE_BRANDS_LIST', brands)
  } catch (failure) {
    const tags = ['category', 'fetchBrandsList']
    throw logFailure(failure, 'Ошибка загрузки данных для страницы брендов. Ошибка: ', tags)
  }
}

/**
 * Hands the answer on as it came, neither normalized nor checked by `refuseError`, and logs
 * nothing. The type `unknown` makes callers check it themselves.
 */
export const fetchCategoryList = (_: Store, query: object) =>
  getEsTaskClient().post<unknown>(categoryEndpoints.fetchCategoryList, query)
