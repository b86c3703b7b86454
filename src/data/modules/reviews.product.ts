/*
 * Loads a page of a product's reviews into the store, and empties it for the next product. Both
 * functions call `newestOnly` with the same key, so a reset outdates a load under way just as a
 * newer load does.
 */
import { newestOnly } from '@/core/newestOnly'
import { getEsTaskClient } from '../clients/client'
import { reviews } from '../endpoints/reviews'
import { logFailure } from '../logFailure'
import type { ReviewsGeneralInfo } from '../records/review'
import type { Store } from '../store'

interface ReviewsQuery {
  productId: number
  productArticule?: string
  /** From 1. */
  page?: number
  sort?: string
}

/** Loads a page of a product's reviews. Only the newest question counts. */
export async function loadReviewsList(
  { state, commit }: Store,
  { productId, productArticule, page = 1, sort = 'created_at:desc' }: ReviewsQuery,
) {
  // Returns before `newestOnly`, so a call without a product doesn't outdate a load that is under
  // way.
  if (!productId || !productArticule) return
  const isNewest = newestOnly(state, 'reviews of the product')
  commit('reviews/reviews/SET_REVIEWS_IS_LOADING', true)
  try {
    const path = reviews.product_page_list.replace('{{productId}}', String(productId))
    const info = await getEsTaskClient().post<ReviewsGeneralInfo | null>(path, { productArticule, page, sort })
    // An empty or outdated answer leaves the reviews and their order as they were; `finally` still
    // runs.
    if (!info || !isNewest()) return
    const { review_list, average_rating, count, fit_to_size_aggregate_list } = info
    const loaded = { review_list, average_rating, count, fit_to_size_aggregate_list }
    commit('reviews/reviews/UPDATE_REVIEWS_GENERAL_INFO', loaded)
    commit('reviews/reviews/UPDATE_SORT', sort)
  } catch (failure) {
    throw logFailure(failure, 'Ошибка загрузки отзывов :: ', ['reviews', 'loadReviewsList'])
  } finally {
    // An outdated load leaves the flag alone, as it now belongs to the newer call.
    if (isNewest()) commit('reviews/reviews/SET_REVIEWS_IS_LOADING', false)
  }
}

/** Another product is coming: no review of the last one may stand beside it. */
export function resetReviewsList({ state, commit }: Store) {
  // Called only to outdate earlier loads. These no longer lower the loading flag themselves, hence
  // the next line.
  newestOnly(state, 'reviews of the product')
  commit('reviews/reviews/SET_REVIEWS_IS_LOADING', false)
  commit('reviews/reviews/RESET_REVIEWS_GENERAL_INFO')
}
