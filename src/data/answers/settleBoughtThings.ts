import type { StatusedReviewItem, StatusedReviewPage } from '../records/review'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

/** A page of what the customer has bought, with or without a review. */
export const settleBoughtThings = settler<StatusedReviewPage>({
  total_count: numberOf,
  review_list: listWith(
    settler<StatusedReviewItem>({
      item_id: numberOf,
      product_id: numberOf,
      product_name: plainText,
      row_total: numberOf,
      rating_summary: numberIfAny,
    }),
  ),
})
