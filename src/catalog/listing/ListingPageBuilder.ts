import type { RouteLocationNormalized } from 'vue-router'
import { getApplication, isServer } from '@/core/application'
import { optional } from '@/core/optional'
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
  /** Says whether this is still the listing that was asked for last: see `listingQuestion`. */
  isNewest: () => boolean
}

interface PreparationOptions {
  /** Called with a path when the listing has moved there. */
  redirectCallback?: (path: string) => void
}

const nextPress = () =>
  new Promise(resolve => {
    for (const press of ['pointerdown', 'keydown']) addEventListener(press, resolve, { capture: true, once: true })
  })

/** Ends a preparation that another one has overtaken. */
const overtaken = new Error('Another listing was asked for')

/**
 * Prepares the store for the page of a listing, from its address. What belongs to the whole listing loads when another
 * one opens: its record, menus and filters; the products and their counts, at every change of the address. A builder
 * serves one preparation.
 */
export abstract class ListingPageBuilder {
  protected store: Store
  protected route: RouteLocationNormalized
  private isNewest: () => boolean

  constructor({ store, route, isNewest }: Preparation) {
    this.store = store
    this.route = route
    this.isNewest = isNewest
  }

  protected abstract readonly kind: 'category' | 'brand' | 'search'
  protected readonly extraFilters: string[] = []
  /** Tells this listing from others of its kind, whatever its filters, sort and page; none for an empty listing. */
  protected abstract findKey(): Promise<string | undefined>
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
  /** Texts that name filters and page. */
  protected async updateTexts() {}
  /** What else changes with the address. The page can do without. */
  protected async loadMore() {}

  async initAsyncData({ redirectCallback }: PreparationOptions = {}) {
    const { dispatch } = this.store
    if (!this.isNewest() || this.isPrepared()) return
    try {
      await dispatch('category/updateIsLoaded', false)
      const path = await this.prepare()
      if (path === undefined) return
      redirectCallback?.(path)
      return { isRedirected: true }
    } catch (failure) {
      if (!this.isNewest()) return
      // Another listing's products don't stand under this one's heading.
      await dispatch('product/resetProductList')
      throw new Error(String(failure), { cause: failure })
    } finally {
      if (this.isNewest()) await dispatch('category/updateIsLoaded', true)
    }
  }

  private get catalogKey() {
    return `${getCurrentCityId()}:${this.kind}`
  }
  /** Whether the store still holds the listing of this address, as after "back" from a product. */
  private isPrepared() {
    const { currentCatalogPageKey, isLoaded, lastShowedCatalogFullPath, preparedListing } = this.store.state.category
    const isSame = currentCatalogPageKey === this.catalogKey && lastShowedCatalogFullPath === this.route.fullPath
    return isSame && isLoaded && !!preparedListing
  }

  /** Waits for an answer, and ends this preparation if a newer one has begun meanwhile. */
  protected async answer<Answer>(promise: Promise<Answer>) {
    const answer = await promise
    if (!this.isNewest()) throw overtaken
    return answer
  }

  private async prepare() {
    const { state, dispatch } = this.store
    const { catalogKey } = this
    // The products stay in the store for now: the page before still shows them.
    if (state.category.currentCatalogPageKey !== catalogKey) {
      await dispatch('category/updatePreparedListing', '')
      await dispatch('category/updateCurrentCatalogPage', catalogKey)
    }

    const key = await this.answer(this.findKey())
    const isSameListing = key === state.category.preparedListing
    if (isSameListing && state.category.lastShowedCatalogFullPath === this.route.fullPath) return

    // Until the new products have come, the store holds no complete listing.
    await dispatch('category/updLastShowedCatalogFullPath', '')
    if (isSameListing) return this.loadRoute()

    await dispatch('category/updatePreparedListing', '')
    if (key === undefined) return this.clear()
    const path = await this.answer(this.loadListing(key))
    if (path !== undefined) return path
    await initNumberOfCards(this.store, this.record)
    await this.resetFilters()
    await dispatch('category/clearBannerListing')

    const loadFilters = async () => {
      const areThere = await this.answer(this.loadFilters())
      if (areThere) await dispatch('category/updatePreparedListing', key)
      return areThere
    }
    // Filters in the address can only be read with their definitions.
    const areNamed = this.mayNameFilters()
    const areThere = areNamed && (await loadFilters())
    if (areNamed && !areThere) await this.answer(this.loadNamedFilters())
    await Promise.all([
      isServer ? areNamed || optional(loadFilters) : areThere || void this.insist(loadFilters),
      optional(() => this.loadBanners()),
      optional(() => this.loadMenus()),
      this.loadRoute(),
    ])
    // The server waits only a moment: the browser prepares the listing once more (followListingNavigation).
    if (isServer && getApplication().context?.isIncomplete) await dispatch('category/updatePreparedListing', '')
  }

  /**
   * In the browser a press asks again for what did not come, as long as this is the listing. The pauses between grow: the
   * storefront may be down.
   */
  private async insist(load: () => Promise<boolean>) {
    for (let pause = 250; !(await load().catch(() => false)); pause *= 2) {
      await new Promise(resolve => setTimeout(resolve, pause))
      await nextPress()
      if (!this.isNewest()) return
    }
  }

  private mayNameFilters() {
    const codes = this.getFilterValues()
    const isFilter = (key: string) => key === SOURCE_QUERY_KEY || codes.includes(key)
    return this.getFilterSegments().length > 0 || Object.keys(this.route.query).some(isFilter)
  }

  /** Where the listing's own filters did not come, those of the address hold all the same. */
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

    const [isListed] = await this.answer(
      Promise.all([
        this.loadProducts(),
        this.loadCounts(),
        optional(() => this.loadMore()),
        optional(() => store.dispatch('product/fetchProductShippingRates')),
      ]),
    )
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
    // Rather a page of them than none.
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
    const counts = await this.answer(dispatch('category/fetchDynamicFiltersDataByFilters', question))
    await dispatch('category/updDynamicFiltersDataByChosenFilters', counts)
    await dispatch('category/updDynamicFiltersDataBySelectedFilters', counts)
  }

  private async resetFilters() {
    const { dispatch } = this.store
    await dispatch('category/resetAvailableFilters')
    await dispatch('category/resetChosenFilters')
    await dispatch('category/resetSelectedFilters')
    await dispatch('category/updStatusSkipInitDynamicFiltersData', false)
    await this.resetCounts()
  }
  private async resetCounts() {
    await this.store.dispatch('category/resetDynamicFiltersDataByChosenFilters')
    await this.store.dispatch('category/resetDynamicFiltersDataBySelectedFilters')
  }
  private async clear() {
    await this.store.dispatch('category/searchStateClear')
    await this.store.dispatch('category/categoryStateClear')
    await this.resetFilters()
    await this.store.dispatch('product/resetProductList')
  }
}
