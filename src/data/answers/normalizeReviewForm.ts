import type { OrderProductReviewInfo, ReviewFormRating, ReviewRatingCriterion } from '../records/review'
import { flagOf } from './flagOf'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'

/** What a review asks. Fields that the answer leaves out keep their values in the store. */
export const normalizeReviewForm = normalizer<Partial<ReviewFormRating>>({
  rating: ifSent(
    listWith(
      normalizer<ReviewRatingCriterion>({
        rating_id: numberOf,
        options: listWith(
          normalizer<ReviewRatingCriterion['options'][number]>({ option_id: numberOf, value: numberOf }),
        ),
      }),
    ),
  ),
  size_matching: ifSent(listOf),
  sizes: ifSent(listOf),
})

export interface ReviewAvailability {
  add_review_form_data: Partial<ReviewFormRating>
  product_info: OrderProductReviewInfo[]
}

/** Which things the customer may review, and how. */
export const normalizeAvailability = normalizer<ReviewAvailability>({
  add_review_form_data: normalizeReviewForm,
  product_info: listWith(
    normalizer<OrderProductReviewInfo>({ product_id: numberOf, customer_can_add_review: flagOf, sizes: listOf }),
  ),
})
