/*
 * Brings the quick answer of the search into one form. Products go through the same
 * `settleProducts` as on the home page, categories get numeric ids and levels, and suggestions are
 * only made a list.
 */
import type { SearchLightInfo } from '../records/category'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settleProducts } from './settleProduct'
import { settler } from './settler'

type FoundCategory = SearchLightInfo['categoryList'][number]

/** What the search shows while the customer types. */
export const settleSearch = settler<SearchLightInfo>({
  productList: settleProducts,
  categoryList: listWith(
    settler<FoundCategory>({ id: numberOf, level: numberOf, name: plainText, seo_title: plainTextIfAny }),
  ),
  suggestionsList: listOf,
})
