/*
 * Loads attribute definitions from the search index and derives lookup tables from them in the
 * store. `fetchAttributeList` asks `loadAttributes` for what the store lacks and commits the
 * answer, while `loadAttributes` itself leaves the store alone. The two `init` actions send no
 * request: they read the stored definitions, so these must be loaded first. Failed requests are
 * logged and rejected with a new error.
 */
import { listOf } from '../answers/listOf'
import { normalizeAttribute } from '../answers/normalizeAttribute'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import type { Attribute } from '../records/category'
import type { Store } from '../store'

interface AttributeQuery {
  /** Attribute codes. */
  filterValues?: string[]
  /**
   * `fetchAttributeList` fills in `attribute_code`; `loadAttributes` sends the query as it gets
   * it.
   */
  filterField?: string
}

/** Loads the definitions that are not there yet. */
export async function fetchAttributeList(
  { state, commit, dispatch }: Store,
  { filterValues = [], filterField = 'attribute_code' }: AttributeQuery,
) {
  // With "season" stored, a call for "season" and "style" asks for "style" alone. When nothing is
  // missing, no request is made.
  const missing = filterValues.filter(code => !Object.hasOwn(state.attribute.list_by_code, code))
  if (!missing.length) return
  try {
    const attributes = await dispatch('attribute/loadAttributes', { filterValues: missing, filterField })
    // Codes that the server doesn't know stay missing, so the next call asks for them again.
    if (attributes.length) commit('attribute/UPD_ATTRIBUTES', attributes)
  } catch (failure) {
    const tags = ['attribute', 'fetchAttributeList']
    // A failure of `loadAttributes` was logged there already; this record adds the outer action.
    // The error from there has no prefix in its text, so prefixes don't pile up.
    throw logFailure(failure, 'Ошибка при получении списка аттрибутов. Ошибка: ', tags)
  }
}

/** Gives definitions without storing them. */
export async function loadAttributes(_: Store, query: AttributeQuery): Promise<Attribute[]> {
  try {
    const path = '/elastic/attribute/load-attribute-list'
    const reply = await getEsTaskClient().post<{ items?: Attribute[] } | null>(path, query)
    return listOf(refuseError(reply)?.items).map(normalizeAttribute)
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при загрузке аттрибутов. Ошибка: ', ['attribute', 'loadAttributes'])
  }
}

/** The words that begin the segments of filters in paths: asked for once. */
export async function fetchSeoFilterNamesMapping({ state, commit }: Store) {
  // An empty mapping counts as loaded too, so a null answer isn't asked for again. Calls made
  // before the first answer each send their own request.
  if (state.attribute.filterNamesMapping) return state.attribute.filterNamesMapping
  try {
    const path = '/elastic/attribute/load-seo-filter-names-mapping'
    const mapping = refuseError(await getEsTaskClient().get<Record<string, string> | null>(path)) ?? {}
    commit('attribute/UPD_FILTER_NAMES_MAPPING', mapping)
    return mapping
  } catch (failure) {
    const tags = ['attribute', 'fetchSeoFilterNamesMapping']
    throw logFailure(failure, 'Ошибка при загрузке маппинга лейблов аттрибутов. Ошибка: ', tags)
  }
}

/**
 * Makes a table from option value to label, so an option with value "12" and label "Nord" gives
 * "Nord" under "12". It is built once: options that arrive later don't change it. Without the
 * manufacturer's options nothing is stored, and a later call can still build it.
 */
export function initManufacturerAttributeOptionsMapping({ state, commit }: Store) {
  const { list_by_code, manufacturerOptionsMapping } = state.attribute
  const options = list_by_code.manufacturer?.options
  if (!options || manufacturerOptionsMapping) return
  const labels = options.map(({ value, label }) => [value, label])
  commit('attribute/UPD_MANUFACTURER_OPTIONS_MAPPING', Object.fromEntries(labels))
}

export function initAttributesPriorityByFilterNameMapping({ state, commit }: Store) {
  // The check against undefined keeps a priority of 0. Attributes without a filter name or a
  // priority add no entry, and where two share a name, the later one counts.
  const priorities = Object.values(state.attribute.list_by_code).flatMap(({ filter_name, filter_priority }) =>
    filter_name && filter_priority !== undefined ? [[filter_name, filter_priority]] : [],
  )
  commit('attribute/UPD_ATTRIBUTES_PRIORITY_BY_FILTER_NAME_MAPPING', Object.fromEntries(priorities))
}
