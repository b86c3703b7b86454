import { lazyActions } from '../../store'
import { type ProductReviewsState, productReviews } from './reviews.product'
import { type UserReviewsState, userReviews } from './reviews.user'

const employeeFeedback = lazyActions(
  () => import('./reviews.employee.actions'),
  'checkEmployeeFeedback',
  'employeeFeedbackRate',
  'employeeFeedbackComment',
)

/** What customers say. Each subject has a file of its own, with its part of the state. */
export const reviews = {
  state: (): ProductReviewsState & UserReviewsState => ({ ...productReviews.state(), ...userReviews.state() }),
  getters: { ...productReviews.getters },
  mutations: { ...productReviews.mutations, ...userReviews.mutations },
  actions: { ...productReviews.actions, ...userReviews.actions, ...employeeFeedback },
}

declare module '../../store' {
  interface Modules {
    reviews: typeof reviews
  }
}
