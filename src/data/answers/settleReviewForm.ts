import type { OrderProductReviewInfo, ReviewFormRating, ReviewRatingCriterion } from '../records/review'
import { flagOf } from './flagOf'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'

/** What a review asks. Fields that the answer leaves out keep their values in the store. */
export const settleReviewForm = settler<Partial<ReviewFormRating>>({
  rating: ifSent(
    listWith(
      settler<ReviewRatingCriterion>({
        rating_id: numberOf,
        options: listWith(settler<ReviewRatingCriterion['options'][number]>({ option_id: numberOf, value: numberOf })),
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
export const settleAvailability = settler<ReviewAvailability>({
  add_review_form_data: settleReviewForm,
  product_info: listWith(
    settler<OrderProductReviewInfo>({ product_id: numberOf, customer_can_add_review: flagOf, sizes: listOf }),
  ),
})
