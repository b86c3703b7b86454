/*
 * Settles the catalogue's tabs and the entries below them. An answer may carry only some of the
 * page's fields, so these are not filled with defaults.
 */
import type { CatalogEntry, CatalogTab, CatalogTabsReply } from '../records/category'
import { ifSent } from './ifSent'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

type Child = CatalogEntry['categories'][number]

/**
 * An entry, unlike the page, is filled in: without `categories` it gets an empty list, without a
 * title an empty text.
 */
const settleEntry = settler<CatalogEntry>({
  id: numberOf,
  title: plainText,
  name: plainText,
  categories: listWith(settler<Child>({ id: numberOf, name: plainText })),
})

/** The catalogue's own page. What an answer leaves out stays as it is. */
export const settleCatalogTabs = settler<CatalogTabsReply>({
  menuTabsList: ifSent(listWith(settler<CatalogTab>({ id: numberOf, title: plainText }))),
  categoryList: ifSent(listWith(settleEntry)),
  activeTabId: numberIfAny,
})
