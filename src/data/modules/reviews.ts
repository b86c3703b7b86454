import type { ReviewsGeneralInfo } from '../records/review'
import { setterOf } from '../setterOf'
import { lazyActions } from '../store'

interface ReviewsState {
  /** The order in which the product's reviews were loaded. */
  sort: string
  isReviewsLoading: boolean
  /** Of the product that is shown. */
  generalInfo: ReviewsGeneralInfo
}

const set = setterOf<ReviewsState>()
const noReviews = (): ReviewsGeneralInfo => ({
  review_list: [],
  average_rating: 0,
  fit_to_size_aggregate_list: [],
  count: 0,
})

export const reviews = {
  state: (): ReviewsState => ({ sort: '', isReviewsLoading: false, generalInfo: noReviews() }),
  mutations: {
    'reviews/UPDATE_SORT': set('sort'),
    'reviews/SET_REVIEWS_IS_LOADING': set('isReviewsLoading'),
    'reviews/UPDATE_REVIEWS_GENERAL_INFO'(state: ReviewsState, info: Partial<ReviewsGeneralInfo>) {
      state.generalInfo = { ...state.generalInfo, ...info }
    },
    'reviews/RESET_REVIEWS_GENERAL_INFO'(state: ReviewsState) {
      state.generalInfo = noReviews()
    },
  },
  actions: {
    ...lazyActions(() => import('./reviews.product'), 'loadReviewsList', 'resetReviewsList'),
  },
}

declare module '@/data/store' {
  interface Modules {
    reviews: typeof reviews
  }
}
