/*
 * Loads a page of a product's reviews and records which page and order are shown, or that loading
 * failed. Each load takes its turn through `newestOnly`, under the key that `resetReviewsList`
 * also uses, so an answer for a product already left changes nothing.
 */
import { isServer } from '@/core/application'
import { newestOnly } from '@/core/newestOnly'
import { normalizeReviews } from '../../answers/normalizeReviews'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient } from '../../clients/client'
import { reviews } from '../../endpoints/reviews'
import type { ReviewsGeneralInfo } from '../../records/review'
import type { Store } from '../../store'
import { logReviewError } from './logReviewError'

interface ReviewsQuery {
  productId?: number
  productArticule?: string
  /** From 1. */
  page?: number
  sort?: string
}

/** Loads a page of a product's reviews. Only the newest question counts. */
export async function loadReviewsList(
  { state, commit, dispatch }: Store,
  { productId = 0, productArticule = '', page = 1, sort = 'created_at:desc' }: ReviewsQuery,
) {
  // Stands before `newestOnly`: a call without a product must not outdate a load under way.
  if (!productId || !productArticule) return
  const isNewest = newestOnly(state, 'reviews of the product')
  commit('reviews/reviews/SET_REVIEWS_IS_LOADING', true)
  try {
    const path = reviews.product_page_list.replace('{{productId}}', String(productId))
    const info = refuseError(
      await getEsTaskClient().post<ReviewsGeneralInfo | null>(path, { productArticule, page, sort }),
    )
    if (!isNewest()) return
    // Lowered before the check for an empty answer, so that one counts as loaded, not failed, and
    // keeps the reviews held so far.
    commit('reviews/reviews/SET_REVIEWS_IS_FAILED', false)
    if (!info) return
    const { review_list, average_rating, count, fit_to_size_aggregate_list } = normalizeReviews(info)
    const loaded = { review_list, average_rating, count, fit_to_size_aggregate_list }
    commit('reviews/reviews/UPDATE_REVIEWS_GENERAL_INFO', loaded)
    commit('reviews/reviews/UPDATE_PAGE', page)
    // A stored order marks that reviews have loaded. If a later page fails, `!state.reviews.sort`
    // is false for "created_at:desc", so the reviews shown aren't declared failed; after a reset
    // the order is empty and a failure counts.
    await dispatch('reviews/updateSort', sort)
  } catch (failure) {
    // Not on the server: the browser tries again.
    if (isNewest() && !isServer) commit('reviews/reviews/SET_REVIEWS_IS_FAILED', !state.reviews!.sort)
    throw logReviewError(state, failure, 'Ошибка загрузки отзывов', 'loadReviewsList')
  } finally {
    // An outdated load must not end the waiting for the newer one.
    if (isNewest()) commit('reviews/reviews/SET_REVIEWS_IS_LOADING', false)
  }
}

export const updateSort = ({ commit }: Store, sort: string) => commit('reviews/reviews/UPDATE_SORT', sort)
