/*
 * Asks the server what a listing can be filtered by and how many products each option has, and
 * normalizes the answers. Both requests log a failure instead of rejecting. Neither writes to the
 * store: counts get there through the actions at the end, which keep those for ticked filters
 * apart from those for applied ones.
 */
import { normalizeAggregations, normalizeDynamicFilters } from '../../answers/normalizeFilters'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient } from '../../clients/client'
import { committing } from '../../committing'
import { categoryEndpoints } from '../../endpoints/categoryEndpoints'
import { getCurrentCityId } from '../../getCurrentCityId'
import { logFailure } from '../../log/logFailure'
import type { DynamicFiltersData, FilterAggregations, FilterChoice } from '../../records/category'
import type { Store } from '../../store'

/**
 * A function, so that each use gets an object of its own and a change to one set of counts can't
 * reach another.
 */
const noCounts = (): DynamicFiltersData => ({ filtersAggregationsMapping: {}, total: 0 })

interface AggregationsQuery {
  categoryIds: (number | string)[]
  /** Attribute codes. */
  filterValues: string[]
  isHideOutOfStock?: boolean
  searchText?: string
  virtualRuleQuery?: string
}

/** What a listing can be filtered by. Gives nothing after a failure. */
export async function fetchCategoryFiltersAggregations(
  _: Store,
  { categoryIds, filterValues, isHideOutOfStock = true, searchText = '', virtualRuleQuery = '' }: AggregationsQuery,
) {
  const cityId = getCurrentCityId()
  const question = { categoryIds, isHideOutOfStock, cityId, filterValues, searchText, virtualRuleQuery }
  try {
    const path = categoryEndpoints.fetchCategoryFiltersAggregations
    const found = refuseError(await getEsTaskClient().post<FilterAggregations | null>(path, question))
    // An empty answer is handed on as it is, so a caller has to expect null here as well as
    // undefined after a failure.
    return found && normalizeAggregations(found)
  } catch (failure) {
    const tags = ['category', 'fetchCategoryFiltersAggregations']
    logFailure(failure, 'Ошибка при загрузке аггрегаций фильтров. Ошибка: ', tags)
  }
}

interface CountsQuery {
  filters: FilterChoice
  filterValues: string[]
  isHideOutOfStock?: boolean
}

/** The listing's category, or the one that a search is narrowed to. */
function categoryIdsOf({ current, searchCategoryId }: Store['state']['category']) {
  // The shown category goes first: with `current.id` 12 and `searchCategoryId` '7' the result is {
  // categoryIds: [12] }. `Number` is needed because the search's id is a string. With neither of
  // them, the key is left out of the question altogether.
  const id = current?.id ?? searchCategoryId
  return id ? { categoryIds: [Number(id)] } : {}
}

/** How many products the current listing has for each option under these filters. */
export async function fetchDynamicFiltersDataByFilters(
  { state }: Store,
  { filters, filterValues, isHideOutOfStock = true }: CountsQuery,
): Promise<DynamicFiltersData> {
  // Filters whose `value` is empty are dropped from the question below, while entries without a
  // `value` field stay: { color: { value: [] }, price: { from: 1, to: 5 } } sends only the price.
  const { current, searchText } = state.category
  const question = {
    ...categoryIdsOf(state.category),
    filters: Object.fromEntries(
      Object.entries(filters).filter(([, entry]) => !('value' in entry) || entry.value.length),
    ),
    isHideOutOfStock,
    cityId: getCurrentCityId(),
    filterValues,
    searchText,
    virtualRuleQuery: current?.virtual_rule_query ?? '',
  }
  try {
    const path = categoryEndpoints.fetchDynamicFiltersDataByFilters
    return normalizeDynamicFilters(refuseError(await getEsTaskClient().post(path, question)))
  } catch (failure) {
    const tags = ['category', 'fetchDynamicFiltersDataByFilters']
    logFailure(failure, 'Ошибка при загрузке динамических данных по фильтрам. Ошибка: ', tags)
    // Has the shape of a real answer, so callers need no check before they commit it; a total of 0
    // therefore doesn't tell a failure from a listing without products.
    return noCounts()
  }
}

export const updDynamicFiltersDataBySelectedFilters = committing(
  'category/UPDATE_DYNAMIC_FILTERS_DATA_BY_SELECTED_FILTERS',
)
export const updDynamicFiltersDataByChosenFilters = committing('category/UPDATE_DYNAMIC_FILTERS_DATA_BY_CHOSEN_FILTERS')
export const resetDynamicFiltersDataBySelectedFilters = ({ commit }: Store) =>
  commit('category/UPDATE_DYNAMIC_FILTERS_DATA_BY_SELECTED_FILTERS', noCounts())
export const resetDynamicFiltersDataByChosenFilters = ({ commit }: Store) =>
  commit('category/UPDATE_DYNAMIC_FILTERS_DATA_BY_CHOSEN_FILTERS', noCounts())
export const updStatusSkipInitDynamicFiltersData = committing('category/UPDATE_STATUS_SKIP_INIT_DYNAMIC_FILTERS_DATA')
