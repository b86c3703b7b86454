/*
 * Loads the customer's bought things, with or without a review, page by page into the state. Both
 * list actions dispatch getProductsOfStatusedReviews, which asks the server, and then commit the
 * total and the list it brought. An answer that a newer question has overtaken is dropped before
 * either commit. The remaining actions set the shown page and tab, or empty what was loaded.
 * Loading failures pass through logReviewError and are thrown on to whoever dispatched.
 */
import { newestOnly } from '@/core/newestOnly'
import { normalizeBoughtThings } from '../../answers/normalizeBoughtThings'
import { getTaskClient } from '../../clients/client'
import { reviews } from '../../endpoints/reviews'
import type { StatusedReviewPage } from '../../records/review'
import type { Store } from '../../store'
import { logReviewError } from './logReviewError'
import type { UserReviewsTab } from './reviews.user'

interface StatusedReviewsQuery {
  /** From 1. */
  page: number
  pageSize: number
  /** The things that have a review, in place of those that wait for one. */
  review_exists?: 0 | 1
}

export async function getProductsOfStatusedReviews(
  { state }: Store,
  { page, pageSize, review_exists = 0 }: StatusedReviewsQuery,
): Promise<StatusedReviewPage> {
  try {
    // Without review_exists the parameter is left out altogether: page 2 of 5 gives
    // "?page=2&page_size=5", and with it "?page=2&page_size=5&review_exists=1".
    const query = `?page=${page}&page_size=${pageSize}${review_exists ? '&review_exists=1' : ''}`
    return normalizeBoughtThings(await getTaskClient().get(reviews.get_statused_review + query))
  } catch (failure) {
    const prefix = 'Ошибка загрузки списка товаров, из утвержденных отзывов'
    throw logReviewError(state, failure, prefix, 'getProductsOfStatusedReviews')
  }
}

interface ListQuery {
  page?: number
  pageSize?: number
  /** Puts the page behind what is there, instead of in its place. */
  isExtending?: boolean
}

/** Of several questions for one list, only the newest counts. */
export async function getAwaitingReviewProducts(
  { state, commit, dispatch }: Store,
  { page = 1, pageSize = 5, isExtending = false }: ListQuery = {},
) {
  // Has to be taken before the await, so that a call made while this one is waiting can count as
  // the newer.
  const isNewest = newestOnly(state, 'products to review')
  try {
    const { total_count, review_list } = await dispatch('reviews/getProductsOfStatusedReviews', { page, pageSize })
    // An overtaken call ends quietly: it resolves without a value and leaves both the count and
    // the list to the newer one.
    if (!isNewest()) return
    commit('reviews/reviews/UPDATE_AWAITING_REVIEW_PRODUCT_COUNT', total_count)
    // The mutation's name is put together here: isExtending gives EXTEND_AWAITING_REVIEW_PRODUCTS,
    // which appends, otherwise UPDATE_ replaces the list. Renaming either mutation means changing
    // this text too, and a search for the full name doesn't find it.
    commit(`reviews/reviews/${isExtending ? 'EXTEND' : 'UPDATE'}_AWAITING_REVIEW_PRODUCTS`, review_list)
  } catch (failure) {
    throw logReviewError(state, failure, 'Ошибка загрузки списка товаров, ожидающих отзыва', 'getStatusedReviews')
  }
}

export async function getReviewedProducts(
  { state, commit, dispatch }: Store,
  { page = 1, pageSize = 5, isExtending = false }: ListQuery = {},
) {
  const isNewest = newestOnly(state, 'reviewed products')
  try {
    // "as const" keeps the type of review_exists at 1; as a plain number it wouldn't fit 0 | 1.
    const query = { page, pageSize, review_exists: 1 } as const
    const { total_count, review_list } = await dispatch('reviews/getProductsOfStatusedReviews', query)
    if (!isNewest()) return
    commit('reviews/reviews/UPDATE_REVIEWED_PRODUCT_COUNT', total_count)
    commit(`reviews/reviews/${isExtending ? 'EXTEND' : 'UPDATE'}_REVIEWED_PRODUCTS`, review_list)
  } catch (failure) {
    throw logReviewError(state, failure, 'Ошибка загрузки списка товаров, c оформленными отзывами', 'getExistedReviews')
  }
}

/**
 * The default stands in only for undefined, so dispatching without a value goes back to page 1.
 */
export const updateUserReviewsPage = ({ commit }: Store, page = 1) =>
  commit('reviews/reviews/UPDATE_USER_REVIEWS_PAGE', page)
export const updateUserReviewsTap = ({ commit }: Store, tab: UserReviewsTab = 'primal') =>
  commit('reviews/reviews/UPDATE_USER_REVIEWS_TAP', tab)

/** The next visit begins with the things that wait. */
export function setDefaultUserReviews({ commit }: Store) {
  commit('reviews/reviews/UPDATE_USER_REVIEWS_PAGE', 1)
  commit('reviews/reviews/UPDATE_USER_REVIEWS_TAP', 'primal')
}

/**
 * Lists and counts are emptied together, so that no old total stands beside an empty list. Page
 * and tab follow through setDefaultUserReviews; the ratings of the review form stay as they are.
 */
export async function clearUserReviews({ commit, dispatch }: Store) {
  commit('reviews/reviews/UPDATE_REVIEWED_PRODUCTS', [])
  commit('reviews/reviews/UPDATE_REVIEWED_PRODUCT_COUNT', 0)
  commit('reviews/reviews/UPDATE_AWAITING_REVIEW_PRODUCTS', [])
  commit('reviews/reviews/UPDATE_AWAITING_REVIEW_PRODUCT_COUNT', 0)
  commit('reviews/reviews/UPDATE_ORDER_PRODUCT_INFO', [])
  await dispatch('reviews/setDefaultUserReviews')
}
