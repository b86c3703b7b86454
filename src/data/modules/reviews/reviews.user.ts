/*
 * Holds the two product lists of the customer's reviews, the choices for the review form and what
 * may be reviewed of the products asked about. The mutations are mostly built by small factories
 * that take a field's name and return the function that writes it. Actions are loaded lazily from
 * two files and change this state through those mutations. The mutation names carry a "reviews/"
 * of their own, so that under the module's name they are committed as "reviews/reviews/…".
 */
import type { OrderProductReviewInfo, ReviewFormRating, StatusedReviewItem } from '../../records/review'
import { setterOf } from '../../setterOf'
import { lazyActions } from '../../store'

/** "primal" are the things that wait for a review, "history" those that have one. */
export type UserReviewsTab = 'primal' | 'history'

/**
 * Counts come from the server's total and are written apart from the lists: after one page of 5, a
 * count of 12 can stand beside a list of 5.
 */
interface CurrentUserReviews {
  awaitingReviewProductCount: number
  awaitingReviewProductList: StatusedReviewItem[]
  reviewedProductCount: number
  reviewedProductList: StatusedReviewItem[]
  /** How many pages of five are shown. */
  userReviewsPage: number
  userReviewsChosenTap: UserReviewsTab
}

export interface UserReviewsState {
  /** What the customer may review, of the products that were asked about last. */
  orderProductInfo: OrderProductReviewInfo[]
  reviewFormRating: ReviewFormRating
  currentUserReviews: CurrentUserReviews
}

const set = setterOf<UserReviewsState>()
/**
 * Takes the field first and returns the mutation, whose value is typed by that field. It writes
 * inside currentUserReviews, whereas set is used for fields at the top of the state.
 */
const setOwn =
  <Field extends keyof CurrentUserReviews>(field: Field) =>
  ({ currentUserReviews }: UserReviewsState, value: CurrentUserReviews[Field]) => {
    currentUserReviews[field] = value
  }
const extendOwn =
  (field: 'awaitingReviewProductList' | 'reviewedProductList') =>
  ({ currentUserReviews }: UserReviewsState, more: StatusedReviewItem[]) => {
    // The new page goes behind the old ones without a check for duplicates: [a, b] extended by [b,
    // c] becomes [a, b, b, c]. Pages therefore have to be asked for in order, each once.
    currentUserReviews[field] = [...currentUserReviews[field], ...more]
  }

/** The part of the module "reviews" that holds what the customer may review, and has reviewed. */
export const userReviews = {
  // A function, so that every call makes new arrays and objects and no two stores share them.
  state: (): UserReviewsState => ({
    orderProductInfo: [],
    reviewFormRating: { rating: [], size_matching: [], sizes: [] },
    currentUserReviews: {
      awaitingReviewProductCount: 0,
      awaitingReviewProductList: [],
      reviewedProductCount: 0,
      reviewedProductList: [],
      userReviewsPage: 1,
      userReviewsChosenTap: 'primal',
    },
  }),
  mutations: {
    'reviews/UPDATE_REVIEW_FORM_DATA'(state: UserReviewsState, form: Partial<ReviewFormRating>) {
      // Fields missing from the form keep their value, while a given one is replaced whole: {
      // sizes: [] } empties the sizes and leaves the rating alone.
      state.reviewFormRating = { ...state.reviewFormRating, ...form }
    },
    'reviews/UPDATE_ORDER_PRODUCT_INFO': set('orderProductInfo'),
    'reviews/UPDATE_AWAITING_REVIEW_PRODUCTS': setOwn('awaitingReviewProductList'),
    'reviews/EXTEND_AWAITING_REVIEW_PRODUCTS': extendOwn('awaitingReviewProductList'),
    'reviews/UPDATE_AWAITING_REVIEW_PRODUCT_COUNT': setOwn('awaitingReviewProductCount'),
    'reviews/UPDATE_REVIEWED_PRODUCTS': setOwn('reviewedProductList'),
    'reviews/EXTEND_REVIEWED_PRODUCTS': extendOwn('reviewedProductList'),
    'reviews/UPDATE_REVIEWED_PRODUCT_COUNT': setOwn('reviewedProductCount'),
    'reviews/UPDATE_USER_REVIEWS_PAGE': setOwn('userReviewsPage'),
    'reviews/UPDATE_USER_REVIEWS_TAP': setOwn('userReviewsChosenTap'),
  },
  actions: {
    ...lazyActions(() => import('./reviews.form.actions'), 'loadReviewForm', 'addReview', 'getAvailability'),
    ...lazyActions(
      () => import('./reviews.user.actions'),
      'getProductsOfStatusedReviews',
      'getAwaitingReviewProducts',
      'getReviewedProducts',
      'updateUserReviewsPage',
      'updateUserReviewsTap',
      'setDefaultUserReviews',
      'clearUserReviews',
    ),
  },
}
