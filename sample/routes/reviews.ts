/*
 * Serves the reviews of a product and takes new ones from customers who have received it. The
 * form, the availability check and the creation all ask permissionFor, so what a page offers and
 * what is accepted follow one rule. A new review joins the shop's written reviews; the product
 * page reads them through shownReviews, while the customer's own list reads them unfiltered and so
 * reflects a review immediately.
 */
import type { ProductReview } from '@/data/records/review'
import { type Answers, type Call, Refusal } from '../answers'
import { findProduct } from '../assortment/products'
import { customerOf, customerOrGuest } from '../customers/customerOf'
import { moscowTime } from '../moscowTime'
import { boughtThingsOf } from '../orders/boughtThings'
import { fits, reviewsOf } from '../product/reviewsOf'
import { getWrittenReviews, keepUploads, shownReviews, type WrittenReview } from '../product/writtenReviews'

interface ReviewsQuestion {
  page?: number
  sort?: 'created_at:desc' | 'created_at:asc' | 'rating_summary:desc' | 'rating_summary:asc'
}
/**
 * Fixed for the product page; the customer's list takes its page size from the query instead.
 */
const pageSize = 10

/** What is rated, each from one star to five. */
const form = {
  rating: ['Качество', 'Посадка', 'Цена'].map((rating_code, index) => ({
    rating_id: index + 1,
    rating_code,
    options: [1, 2, 3, 4, 5].map(value => ({ option_id: 5 * index + value, value })),
  })),
  size_matching: fits.map((label, index) => ({ id: index + 1, label })),
}

/**
 * The answer is dated 25 hours after the review (90,000,000 ms). Without an answer both fields are
 * empty strings.
 */
const answerOf = ({ answer, at }: WrittenReview) => ({
  answer: answer ?? '',
  answer_date: answer ? moscowTime(at + 90_000_000) : '',
})

const toReview = (review: WrittenReview) => ({
  nickname: review.nickname,
  created_at: moscowTime(review.at),
  rating_summary: review.rating,
  detail: review.detail,
  size: review.size,
  fit_to_size: review.fit,
  images: review.images,
  ...answerOf(review),
})

/** Whether the customer may review a product, and if not, why. */
function permissionFor(call: Call, id: number | string) {
  // An unknown id gives no product and an empty list of sizes rather than an error.
  const product = findProduct(Number(id))
  const sizes = product?.sizes.map(({ label }) => label) ?? []
  const customer = customerOrGuest(call)
  const isReviewed = getWrittenReviews(call.shop).some(
    review => review.customerId === customer?.id && review.productId === product?.record.id,
  )
  // Compares the products found, not the ids, so different ids that lead to one product count as
  // the same purchase. This needs findProduct to return the same object each time.
  const isBought =
    !!customer && boughtThingsOf(call.shop, customer.id).some(({ product_id }) => findProduct(product_id) === product)
  // The order matters, as the first reason that holds is the one reported. A guest has bought
  // nothing either, but is asked to sign in. If none holds, the defaults leave both texts empty
  // and the review is allowed.
  const reasons = [
    [!customer, 'guest', 'Войдите, чтобы оставить отзыв'],
    [isReviewed, 'reviewed', 'Вы уже оставили отзыв об этой вещи'],
    [!isBought, 'not_bought', 'Отзыв можно оставить, когда вы получили вещь'],
  ] as const
  const [, restrict_reason = '', restrict_reason_text = ''] = reasons.find(([isSo]) => isSo) ?? []
  return { sizes, customer_can_add_review: !restrict_reason, restrict_reason, restrict_reason_text }
}

interface NewReview {
  review_data: {
    entity_pk_value: number | string
    ratings: { option_id: number | string; rating_id: number | string }[]
    nickname: string
    size?: string
    detail: string
    fit_to_size?: { label: string } | string
  }
  images?: { name: string; content: string }[]
}

export const reviews: Answers = {
  'POST /api/ext/bx-review/load/:id': ({ shop, params, body }: Call<ReviewsQuestion>) => {
    const product = findProduct(Number(params.id))
    // Written reviews come before the product's built-in ones, and the stable sort keeps that
    // order among equals.
    const all: ProductReview[] = product
      ? [...shownReviews(shop, product.record.id).map(toReview), ...reviewsOf(product)]
      : []
    const { page = 1, sort = 'created_at:desc' } = body
    const [field, direction] = sort.split(':') as ['created_at' | 'rating_summary', string]
    const sign = direction === 'asc' ? 1 : -1
    // Values are compared with < and >, so created_at sorts by time only while its text sorts that
    // way. toSorted leaves the source array untouched for the figures below.
    const sorted = all.toSorted((a, b) => sign * (a[field]! > b[field]! ? 1 : a[field]! < b[field]! ? -1 : 0))
    const verdicts = [...new Set(all.flatMap(({ fit_to_size }) => fit_to_size || []))]
    // The divisor includes reviews without a verdict: 1 of 8 gives 12.5, rounded to 13, and the
    // shares need not add up to 100. With no reviews there are no verdicts, so nothing is divided
    // by zero.
    const share = (verdict: string) => all.filter(({ fit_to_size }) => fit_to_size === verdict).length / all.length
    return {
      review_list: sorted.slice((page - 1) * pageSize, page * pageSize),
      average_rating: product?.record.rating_summary || all[0]?.rating_summary || 0,
      count: all.length,
      fit_to_size_aggregate_list: verdicts.map(verdict => ({
        option_id: verdict,
        value: Math.round(share(verdict) * 100),
      })),
    }
  },

  'POST /api/ext/bx-review/form/:id': call => ({
    add_review_form_data: form,
    product_info: permissionFor(call, call.params.id),
  }),
  'POST /api/ext/bx-review/getAvailability': (call: Call<{ productIds: (number | string)[] }>) => ({
    add_review_form_data: form,
    product_info: call.body.productIds.map(product_id => ({ product_id, ...permissionFor(call, product_id) })),
  }),

  'POST /api/ext/bx-review/create': (call: Call<NewReview>) => {
    const { shop, body } = call
    const { entity_pk_value, ratings, nickname, size = '', detail, fit_to_size = '' } = body.review_data
    const { customer_can_add_review, restrict_reason_text } = permissionFor(call, entity_pk_value)
    if (!customer_can_add_review) throw new Refusal(restrict_reason_text)
    // Option ids are unique across the whole form, five to each rating: value 2 of the third is 5
    // * 2 + 2 = 12. The rating_id is therefore not needed, and unknown options simply drop out.
    const stars = ratings.flatMap(({ option_id }) =>
      form.rating.flatMap(({ options }) => options.filter(option => option.option_id === Number(option_id))),
    )
    if (!stars.length) throw new Refusal('Поставьте оценку')
    if (!detail.trim()) throw new Refusal('Напишите несколько слов')
    // A guest has been turned away by now, so there is a customer to store. Stars average to a
    // scale of 20 to 100. keepUploads runs before the push takes effect, so if it throws, no
    // review is stored.
    getWrittenReviews(shop).push({
      customerId: customerOf(call).id,
      productId: findProduct(Number(entity_pk_value))!.record.id,
      nickname,
      rating: Math.round((20 * stars.reduce((sum, { value }) => sum + value, 0)) / stars.length),
      detail,
      size,
      fit: typeof fit_to_size === 'string' ? fit_to_size : fit_to_size.label,
      images: keepUploads(shop, body.images ?? []),
      at: shop.now(),
    })
    return true
  },

  /** Products that wait for a review, or those that have one. */
  'GET /api/ext/bx-review/review-statuses': call => {
    const { page = 1, page_size = 5, review_exists } = call.query
    const { id } = customerOf(call)
    const own = getWrittenReviews(call.shop).filter(({ customerId }) => customerId === id)
    const all = boughtThingsOf(call.shop, id).flatMap(thing => {
      const review = own.find(({ productId }) => productId === findProduct(thing.product_id)!.record.id)
      // Keeps a thing when having a review agrees with the question. A missing review_exists
      // becomes NaN and counts as 0, so it asks for things without a review; 1 asks for those with
      // one.
      if (!review !== !Number(review_exists)) return []
      if (!review) return thing
      // The nickname and images are left out, and the date is renamed so that it reads as the
      // review's own in the merged record.
      const { created_at: review_date, nickname: _, images: __, ...rest } = toReview(review)
      return { ...thing, ...rest, review_date }
    })
    const size = Number(page_size)
    return { total_count: all.length, review_list: all.slice((Number(page) - 1) * size, Number(page) * size) }
  },
}
