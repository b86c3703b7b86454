/*
 * Serves the review form: what it asks, who may fill it in, and the sending of the finished
 * review. `loadReviewForm` deals with one product and returns the permission, while
 * `getAvailability` deals with several and commits theirs to the store. Both write the form's data
 * to the same place, so the later answer replaces what the earlier one set there. `addReview`
 * takes the draft from its caller and changes nothing in the store.
 */
import { trackReviewAdded } from '@/analytics/trackers'
import { flagOf } from '../../answers/flagOf'
import { listOf, type SentList } from '../../answers/listOf'
import { normalizeAvailability, normalizeReviewForm, type ReviewAvailability } from '../../answers/normalizeReviewForm'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { customerAttribute } from '../../customerAttribute'
import { reviews } from '../../endpoints/reviews'
import type { ReviewDraft, ReviewFormPermission, ReviewFormRating, ReviewImage } from '../../records/review'
import { contactIdAttribute } from '../../storage/userKeys'
import type { Store } from '../../store'
import { uploadTime } from '../../uploadTime'
import { logReviewError } from './logReviewError'

interface ReviewFormAnswer {
  add_review_form_data?: Sent<ReviewFormRating>
  product_info?: Partial<ReviewFormPermission> & { sizes?: SentList<string> }
}

/** Loads what the form asks about a product, and gives whether the customer may fill it in. */
export async function loadReviewForm(
  { state, commit }: Store,
  { productId = 0 }: { productId?: number | string } = {},
) {
  // Without a product there is no request and no commit, and null tells this apart from a refused
  // permission.
  if (!productId) return null
  try {
    const path = reviews.product_page_load_form.replace('{{productId}}', String(productId))
    // A POST that only reads, so it may be repeated, unlike the one in `addReview`.
    const answer = await getTaskClient().post<ReviewFormAnswer>(path, undefined, { isRepeatable: true })
    const { add_review_form_data: form, product_info } = answer
    const sizes = listOf(product_info?.sizes)
    // The sizes come with the product, not with the form, and are joined to it here. An answer
    // without form data leaves the stored form as it is.
    if (form) commit('reviews/reviews/UPDATE_REVIEW_FORM_DATA', { ...normalizeReviewForm(form), sizes })
    // The defaults cover a missing `product_info` too: both reasons are then empty strings.
    const { customer_can_add_review, restrict_reason = '', restrict_reason_text = '' } = product_info ?? {}
    return { customer_can_add_review: flagOf(customer_can_add_review), restrict_reason, restrict_reason_text }
  } catch (failure) {
    throw logReviewError(state, failure, 'Ошибка загрузки формы создания отзывов', 'loadReviewForm')
  }
}

/** Asks which of the products the customer may review, and what the form asks. */
export async function getAvailability(
  { state, commit }: Store,
  { productIds = [] }: { productIds?: (number | string)[] } = {},
) {
  // An empty list asks nothing and leaves earlier permissions in the store.
  if (!productIds.length) return
  try {
    const client = getTaskClient()
    const answer = await client.post<Sent<ReviewAvailability>>(
      reviews.get_availability,
      { productIds },
      { isRepeatable: true },
    )
    const { add_review_form_data, product_info } = normalizeAvailability(answer)
    commit('reviews/reviews/UPDATE_REVIEW_FORM_DATA', add_review_form_data)
    commit('reviews/reviews/UPDATE_ORDER_PRODUCT_INFO', product_info)
  } catch (failure) {
    const prefix = 'Ошибка загрузки информации о доступности к оформлению отзыва'
    throw logReviewError(state, failure, prefix, 'getAvailability')
  }
}

/**
 * Renames the draft's fields to those of the request. A field added to the draft isn't sent until
 * it is listed here.
 */
const toReviewData = ({ productId, ratings, nickname, size, detail, fitToSize }: ReviewDraft) => ({
  entity_pk_value: productId,
  ratings,
  nickname,
  size,
  detail,
  fit_to_size: fitToSize,
  title: '',
})

/** Sends a review with its photos, once. It shows when a moderator has read it. */
export async function addReview(
  { state }: Store,
  { formData, images }: { formData: ReviewDraft; images: ReviewImage[] },
) {
  try {
    // The photos travel inside the request, so its time limit follows from their total length:
    // contents of 300 and 500 characters give `uploadTime(800)`.
    const timeout = uploadTime(images.reduce((sum, { content }) => sum + content.length, 0))
    // Not marked repeatable, since a second try could create a second review.
    await getTaskClient().post(reviews.create_endpoint, { review_data: toReviewData(formData), images }, { timeout })
  } catch (failure) {
    throw logReviewError(state, failure, 'Ошибка создания отзыва', 'addReview')
  }
  // Stands after the `try`, so only a review that was sent is tracked, and an error in tracking
  // isn't reported as a failed review.
  const contactId = customerAttribute(state.user.current, contactIdAttribute)
  if (contactId) trackReviewAdded(contactId)
}
