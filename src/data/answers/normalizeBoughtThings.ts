import type { StatusedReviewItem, StatusedReviewPage } from '../records/review'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'

/** A page of what the customer has bought, with or without a review. */
export const normalizeBoughtThings = normalizer<StatusedReviewPage>({
  total_count: numberOf,
  review_list: listWith(
    normalizer<StatusedReviewItem>({
      item_id: numberOf,
      product_id: numberOf,
      product_name: plainText,
      row_total: numberOf,
      rating_summary: numberIfAny,
    }),
  ),
})
