import { newestOnly } from '@/core/newestOnly'
import { ratingToStars } from '../../products/ratingToStars'
import type { ReviewsGeneralInfo } from '../../records/review'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'

export interface ProductReviewsState {
  /** The order of the reviews shown; empty until the product's reviews have loaded. */
  sort: string
  /** Their page, from 1. */
  page: number
  isReviewsLoading: boolean
  /** Nothing is known of the product's reviews, because they did not load. */
  isReviewsFailed: boolean
  /** Of the product that is shown. */
  generalInfo: ReviewsGeneralInfo
}

const set = setterOf<ProductReviewsState>()

const noReviews = (): ProductReviewsState => ({
  sort: '',
  page: 1,
  isReviewsLoading: false,
  isReviewsFailed: false,
  generalInfo: { review_list: [], average_rating: 0, fit_to_size_aggregate_list: [], count: 0 },
})

/** The part of the module "reviews" that holds what customers say of the product on its page. */
export const productReviews = {
  state: noReviews,
  getters: {
    /** In stars. */
    summaryAverageRating: ({ generalInfo }: ProductReviewsState) => ratingToStars(generalInfo.average_rating),
  },
  mutations: {
    'reviews/UPDATE_SORT': set('sort'),
    'reviews/UPDATE_PAGE': set('page'),
    'reviews/SET_REVIEWS_IS_LOADING': set('isReviewsLoading'),
    'reviews/SET_REVIEWS_IS_FAILED': set('isReviewsFailed'),
    'reviews/UPDATE_REVIEWS_GENERAL_INFO'(state: ProductReviewsState, info: Partial<ReviewsGeneralInfo>) {
      state.generalInfo = { ...state.generalInfo, ...info }
    },
    'reviews/RESET_PRODUCT_REVIEWS': (state: ProductReviewsState) => void Object.assign(state, noReviews()),
  },
  actions: {
    ...lazyActions(() => import('./reviews.product.actions'), 'loadReviewsList', 'updateSort'),
    /** Another product is coming: no review of the last one may stand beside it. */
    resetReviewsList({ state, commit }: Store) {
      newestOnly(state, 'reviews of the product')
      commit('reviews/reviews/RESET_PRODUCT_REVIEWS')
    },
  },
}
