import { lazyActions } from '../store'
import { type ProductReviewsState, productReviews } from './productReviews'

const employeeFeedback = lazyActions(
  () => import('./employeeFeedback.actions'),
  'checkEmployeeFeedback',
  'employeeFeedbackRate',
  'employeeFeedbackComment',
)

/** What customers say. Each subject has a file of its own, with its part of the state. */
export const reviews = {
  state: (): ProductReviewsState => ({ ...productReviews.state() }),
  getters: { ...productReviews.getters },
  mutations: { ...productReviews.mutations },
  actions: { ...productReviews.actions, ...employeeFeedback },
}

declare module '@/data/store' {
  interface Modules {
    reviews: typeof reviews
  }
}
