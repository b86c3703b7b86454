import type { InAppReviewPlugin } from '@capacitor-community/in-app-review'
import { registerService } from './registerService'

const inAppReview = registerService<InAppReviewPlugin>('InAppReview', ({ review }) => review)

/** Has the phone ask the customer to rate the app. The system decides whether it does. */
export const requestReview = () => inAppReview.requestReview()
