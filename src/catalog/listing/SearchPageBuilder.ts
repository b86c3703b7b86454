/*
 * Turns the query's `q` and `cat` into a search listing. The listing key, both values in the store
 * and the request for navigation all come from these two getters, so they can't disagree.
 */
import { ListingPageBuilder } from './ListingPageBuilder'
import { EXTRA_FILTERS_SEARCH_PAGE } from './searchFilters'

/** Prepares the page of a search's results. */
export class SearchPageBuilder extends ListingPageBuilder {
  protected readonly kind = 'search'
  protected readonly extraFilters = EXTRA_FILTERS_SEARCH_PAGE

  private get searchText() {
    // Of a repeated `q`, the first counts; a missing one gives an empty text.
    return String([this.route.query.q].flat()[0] ?? '')
  }
  private get categoryId() {
    return [this.route.query.cat].flat()[0] || null
  }

  /**
   * For "пальто" in category 5 the key is "пальто 5"; without a text it is empty.
   */
  protected async findKey() {
    return this.searchText && `${this.searchText} ${this.categoryId ?? ''}`
  }
  protected getFilterSegments() {
    return String(this.route.params.searchFilters ?? '')
      .split('/')
      .filter(segment => segment)
  }

  protected async loadListing() {
    const { dispatch } = this.store
    await dispatch('category/updSearchText', this.searchText)
    await dispatch('category/updSearchCategoryId', this.categoryId)
    return undefined
  }

  /** The categories in which the search has found something. */
  protected async loadMenus() {
    const { searchText, categoryId } = this
    const navigation = await this.store.dispatch('search/fetchSearchNavigation', { searchText, categoryId })
    await this.store.dispatch('category/updateNavigationList', navigation)
  }
}
