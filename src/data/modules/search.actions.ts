/*
 * Asks the search service on behalf of the search panel and the search page. Both actions send
 * their query through ask, normalize the answer and return it without committing anything.
 * Failures are logged with a prefix and tags of their own and thrown on.
 */
import { normalizeCategoryNodes } from '../answers/normalizeCategoryNodes'
import { normalizeSearch } from '../answers/normalizeSearch'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import type { CategoryTreeNode, SearchLightInfo } from '../records/category'
import type { Store } from '../store'

interface SearchQuery {
  searchText: string
  /** Only when the search is narrowed to a category. */
  categoryId?: number | string | null
}

/**
 * The manager's id is read from the state at each call. The reply passes refuseError before the
 * callers normalize it.
 */
const ask = async <Answer>({ state }: Store, path: string, query: object) =>
  refuseError(
    await getEsTaskClient().post<Answer>(path, query, { headers: { 'x-manager-id': state.configs.managerId } }),
  )

/** What the search panel shows while the customer types. */
export async function fetchSearchLightInfo(store: Store, query: SearchQuery & { size: number }) {
  try {
    // The await stands inside the try, so that a failed request and an error in normalizing both
    // reach the catch below.
    return normalizeSearch(await ask<SearchLightInfo>(store, '/elastic/search/light-search', query))
  } catch (failure) {
    const tags = ['search', 'fetchSearchLightInfo']
    throw logFailure(failure, 'Ошибка при поиска в поисковой понели. Ошибка: ', tags)
  }
}

/** The categories that hold what was searched for. */
export async function fetchSearchNavigation(store: Store, query: SearchQuery) {
  try {
    return normalizeCategoryNodes(await ask<CategoryTreeNode[]>(store, '/elastic/search/search-navigation', query))
  } catch (failure) {
    const tags = ['category', 'fetchSearchNavigation']
    throw logFailure(failure, 'Ошибка получения навигации на странице поиска. Ошибк: ', tags)
  }
}
