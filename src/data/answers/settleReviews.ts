import type { FitToSizeAggregate, ProductReview, ReviewsGeneralInfo } from '../records/review'
import { listOf, listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { settler } from './settler'
import { textOf } from './textOf'

/** What customers say of a product. */
export const settleReviews = settler<ReviewsGeneralInfo>({
  review_list: listWith(settler<ProductReview>({ rating_summary: numberIfAny, images: listOf })),
  average_rating: numberOf,
  count: numberOf,
  fit_to_size_aggregate_list: listWith(settler<FitToSizeAggregate>({ option_id: textOf, value: numberOf })),
})
