/*
 * Brings three lists into shape: products go through the same normalizer as full product records
 * and so have the same shape here, categories get numbers and plain names, and suggestions merely
 * become a list.
 */
import type { SearchLightInfo } from '../records/category'
import { listOf, listWith } from './listOf'
import { normalizeProducts } from './normalizeProduct'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'

type FoundCategory = SearchLightInfo['categoryList'][number]

/** What the search shows while the customer types. */
export const normalizeSearch = normalizer<SearchLightInfo>({
  productList: normalizeProducts,
  categoryList: listWith(
    normalizer<FoundCategory>({ id: numberOf, level: numberOf, name: plainText, seo_title: plainTextIfAny }),
  ),
  suggestionsList: listOf,
})
