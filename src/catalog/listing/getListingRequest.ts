/*
 * Gathers from the store what a request for products needs. An open category decides the shape:
 * with one, its id, rule and sort are used; without one, the listing is a search.
 */
import type { FilterChoice } from '@/data/records/category'
import type { Store } from '@/data/store'
import { getCurrentSortString, getSortRequestData } from './listingSort'

interface ListingRequest {
  categoryIds: (number | string)[]
  isHideOutOfStock: boolean
  searchText?: string
  virtualRuleQuery?: string
  filters: FilterChoice
  sort: string
  priorityProducts?: string[]
}

/** What requests for the listing's products have in common: all but the page. */
export function getListingRequest(store: Store): ListingRequest {
  const { current, searchText, searchCategoryId, filters } = store.state.category
  if (!current) {
    // A search without a category sends an empty list.
    const categoryIds = searchCategoryId ? [searchCategoryId] : []
    // There is no category here whose own sort could stand in, so just the customer's is sent.
    const sort = getCurrentSortString({ store })
    return { categoryIds, isHideOutOfStock: false, searchText, filters: filters.chosen, sort }
  }
  return {
    categoryIds: [current.id],
    isHideOutOfStock: current.show_out_of_stock_products !== '1',
    virtualRuleQuery: current.virtual_rule_query ?? '',
    filters: filters.chosen,
    ...getSortRequestData({ store }),
  }
}
