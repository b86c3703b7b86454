import type { FitToSizeAggregate, ProductReview, ReviewsGeneralInfo } from '../records/review'
import { listOf, listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { textOf } from './textOf'

/** What customers say of a product. */
export const normalizeReviews = normalizer<ReviewsGeneralInfo>({
  review_list: listWith(normalizer<ProductReview>({ rating_summary: numberIfAny, images: listOf })),
  average_rating: numberOf,
  count: numberOf,
  fit_to_size_aggregate_list: listWith(normalizer<FitToSizeAggregate>({ option_id: textOf, value: numberOf })),
})
