/*
 * Turns the catalogue's tabs and its two levels of categories into records with numeric ids and
 * plain titles. Both lists pass through `ifSent`, so a list that isn't sent stays undefined and
 * can be told from `null`, which becomes an empty list.
 */
import type { CatalogEntry, CatalogTab, CatalogTabsReply } from '../records/category'
import { ifSent } from './ifSent'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'

type Child = CatalogEntry['categories'][number]

const normalizeEntry = normalizer<CatalogEntry>({
  id: numberOf,
  title: plainText,
  name: plainText,
  categories: listWith(normalizer<Child>({ id: numberOf, name: plainText })),
})

/** The catalogue's own page. What an answer leaves out stays as it is. */
export const normalizeCatalogTabs = normalizer<CatalogTabsReply>({
  menuTabsList: ifSent(listWith(normalizer<CatalogTab>({ id: numberOf, title: plainText }))),
  categoryList: ifSent(listWith(normalizeEntry)),
  activeTabId: numberIfAny,
})
