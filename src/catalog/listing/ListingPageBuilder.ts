import type { RouteLocationNormalized } from 'vue-router'
import { getApplication, isServer } from '@/core/application'
import { awaitBriefly, optional } from '@/core/optional'
import { ownValue } from '@/core/ownValue'
import { getCurrentCityId } from '@/data/getCurrentCityId'
import { getAttributesByFilterName } from '@/data/modules/category/getAttributesByFilterName'
import type { Store } from '@/data/store'
import { applyChosenFiltersFromRoute } from './applyChosenFiltersFromRoute'
import { buildFilterValues } from './buildFilterValues'
import { SOURCE_CODE_ATTRIBUTE, SOURCE_QUERY_KEY } from './filterAttributes'
import { getListingRequest } from './getListingRequest'
import { initAvailableFilters } from './initAvailableFilters'
import { initNumberOfCards } from './initNumberOfCards'
import { getCatalogProductsFrom, initPaginationFromRoute, readGrownLength } from './listingPages'
import { initSortFromRoute } from './listingSort'

interface Preparation {
  store: Store
  route: RouteLocationNormalized
  /** Whether the customer still waits for this listing, or sees it. */
  isWanted: () => boolean
}

interface PreparationOptions {
  /** Called with a path when the listing has moved there. */
  redirectCallback?: (path: string) => void
}

const nextPress = () =>
  new Promise(resolve => {
    for (const press of ['pointerdown', 'keydown']) addEventListener(press, resolve, { capture: true, once: true })
  })

/**
 * Fills a store for a listing's page, from its address. The listing's record, menus and filters load when it opens; its
 * products and their counts, at every change of the address. Each preparation has a builder of its own.
 */
export abstract class ListingPageBuilder {
  protected store: Store
  protected route: RouteLocationNormalized
  private isWanted: () => boolean

  constructor({ store, route, isWanted }: Preparation) {
    this.store = store
    this.route = route
    this.isWanted = isWanted
  }

  protected abstract readonly kind: 'category' | 'brand' | 'search'
  protected readonly extraFilters: string[] = []
  /** Tells this listing from others of its kind, whatever its filters, sort and page; empty for an empty listing. */
  protected abstract findKey(): Promise<string>
  /** The category or brand; a search has none. */
  protected get record() {
    return this.store.state.category.current
  }
  /** Loads what belongs to the listing itself. Gives the path to which it has moved, if it has. */
  protected abstract loadListing(key: string): Promise<string | undefined>
  /** Segments of the path that name filters. */
  protected abstract getFilterSegments(): string[]
  /** What else belongs to the listing, if it doesn't come with its record. The page can do without. */
  protected async loadMenus() {}
  /** Title and texts of the page, which may name filters. */
  protected async updateTexts() {}
  /** What else changes with the address. The page can do without. */
  protected async loadMore() {}

  async initAsyncData({ redirectCallback }: PreparationOptions = {}) {
    const path = this.isPrepared ? undefined : await this.prepare()
    if (path === undefined) return
    redirectCallback?.(path)
    return { isRedirected: true }
  }

  private get catalogKey() {
    return `${getCurrentCityId()}:${this.kind}`
  }
  /** Whether the store holds the listing of this address, as after "back" from a product. */
  get isPrepared() {
    const { currentCatalogPageKey, lastShowedCatalogFullPath } = this.store.state.category
    return currentCatalogPageKey.startsWith(this.catalogKey) && lastShowedCatalogFullPath === this.route.fullPath
  }

  /** Gives the path to which the listing has moved, if it has. */
  private async prepare() {
    const { state, dispatch } = this.store
    const key = await this.findKey()
    const pageKey = key && `${this.catalogKey} ${key}`
    if (pageKey && pageKey === state.category.currentCatalogPageKey) return this.loadRoute()

    await this.clear()
    if (!key) return
    const path = await this.loadListing(key)
    if (path !== undefined || !this.isWanted()) return path

    // Filters in the address can only be read with their definitions.
    const areNamed = this.mayNameFilters()
    let areThere = areNamed && (await this.loadFilters())
    if (areNamed && !areThere) await this.loadNamedFilters()
    const loadFilters = async () => {
      areThere = await this.loadFilters()
    }
    await Promise.all([
      isServer ? areNamed || optional(loadFilters) : areThere || void this.insist(),
      awaitBriefly(() => this.loadBanners()),
      awaitBriefly(() => this.loadMenus()),
      this.loadRoute(),
    ])
    // The customer may have chosen another number meanwhile.
    await initNumberOfCards(this.store)
    // The server waits only a moment. If something is missing, it leaves out the key, and the browser prepares the
    // listing again.
    const isWhole = !isServer || (areThere && !getApplication().context?.isIncomplete)
    await dispatch('category/updateCurrentCatalogPage', isWhole ? pageKey : '')
  }

  /**
   * Asks again for filters that did not come: in the browser, at the customer's next press, as long as the listing is
   * wanted. The pauses grow, since the storefront may be down.
   */
  private async insist() {
    for (let pause = 250; !(await this.loadFilters().catch(() => false)); pause *= 2) {
      await new Promise(resolve => setTimeout(resolve, pause))
      await nextPress()
      if (!this.isWanted()) return
    }
  }

  private mayNameFilters() {
    const codes = this.getFilterValues()
    const isFilter = (key: string) => key === SOURCE_QUERY_KEY || codes.includes(key)
    return this.getFilterSegments().length > 0 || Object.keys(this.route.query).some(isFilter)
  }

  /** Loads only the filters that the address names: they apply even where the listing's own did not come. */
  private async loadNamedFilters() {
    const names = getAttributesByFilterName()
    const inPath = this.getFilterSegments().map(segment => segment.replace(/-.*/, ''))
    const inQuery = Object.keys(this.route.query).map(key => (key === SOURCE_QUERY_KEY ? SOURCE_CODE_ATTRIBUTE : key))
    const filterValues = [...inPath.map(name => ownValue(names, name) ?? name), ...inQuery]
    await this.store.dispatch('attribute/fetchAttributeList', { filterValues })
  }

  private getFilterValues() {
    return buildFilterValues({ store: this.store, category: this.record, extraFilters: this.extraFilters })
  }

  private loadFilters() {
    const { categoryIds, isHideOutOfStock, searchText, virtualRuleQuery } = getListingRequest(this.store)
    return initAvailableFilters({
      store: this.store,
      filterValues: this.getFilterValues(),
      categoryIds: categoryIds.map(Number),
      isHideOutOfStock,
      searchText,
      virtualRuleQuery,
    })
  }

  private async loadBanners() {
    const placements = this.record?.category_listing_banners ?? []
    const bannerIds = [...new Set(placements.map(({ banner_id }) => banner_id))]
    if (bannerIds.length) await this.store.dispatch('category/loadBannersCatalog', { bannerIds })
  }

  /** Sort, filters and page of the address, with their products. */
  private async loadRoute() {
    const { store, route } = this
    await initSortFromRoute({ store, route })
    const attributesByFilterName = getAttributesByFilterName()
    const pathCollection = this.getFilterSegments()
    await applyChosenFiltersFromRoute({ store, route, pathCollection, attributesByFilterName })
    await initPaginationFromRoute({ store, route })

    const [isListed] = await Promise.all([
      this.loadProducts(),
      this.loadCounts(),
      awaitBriefly(() => this.loadMore()),
      optional(() => store.dispatch('product/fetchProductShippingRates')),
    ])
    if (!isListed) throw new Error('The products did not come')
    await this.updateTexts()
    await store.dispatch('category/updLastShowedCatalogFullPath', route.fullPath)
  }

  private async loadProducts() {
    const { store, route } = this
    const request = { ...getListingRequest(store), from: getCatalogProductsFrom({ store }) }
    const load = (more = {}) => store.dispatch('product/fetchCatalogProductList', { ...request, ...more })
    const size = readGrownLength(route)
    const isListed = size > 0 && (await load({ size }))
    // A list as long as before "back" isn't wanted, or did not come: load one page.
    return isListed === false ? load() : isListed
  }

  /** How many products each option has under the filters that are applied. */
  private async loadCounts() {
    const { state, dispatch } = this.store
    const { chosen: filters, isSkipInitDynamicFiltersData } = state.category.filters
    if (isSkipInitDynamicFiltersData) return dispatch('category/updStatusSkipInitDynamicFiltersData', false)
    if (!Object.keys(filters).length) return this.resetCounts()
    const { isHideOutOfStock } = getListingRequest(this.store)
    const question = { filters, filterValues: this.getFilterValues(), isHideOutOfStock }
    const counts = await dispatch('category/fetchDynamicFiltersDataByFilters', question)
    await dispatch('category/updDynamicFiltersDataByChosenFilters', counts)
    await dispatch('category/updDynamicFiltersDataBySelectedFilters', counts)
  }

  private async resetCounts() {
    await this.store.dispatch('category/resetDynamicFiltersDataByChosenFilters')
    await this.store.dispatch('category/resetDynamicFiltersDataBySelectedFilters')
  }
  /** Nothing of the listing before belongs to the next one. */
  private async clear() {
    const { dispatch } = this.store
    await dispatch('category/searchStateClear')
    await dispatch('category/categoryStateClear')
    await dispatch('category/resetAvailableFilters')
    await dispatch('category/resetChosenFilters')
    await dispatch('category/resetSelectedFilters')
    await dispatch('category/updStatusSkipInitDynamicFiltersData', false)
    await this.resetCounts()
    await dispatch('product/resetProductList')
    await dispatch('category/fetchRecommendationInfo', {})
  }
}
