import { failureText } from '@/core/failureText'
import { timeoutMessage } from './call'
import type { ApiError } from './client'
import { networkErrorMessages } from './retryRequest'

/** No answer came, so the storefront may have done all the same what it was asked for. */
export const isAnswerLost = (failure: unknown) =>
  [timeoutMessage, ...networkErrorMessages].includes(failureText(failure)) ||
  /status code 50[24]/.test(failureText(failure))

/**
 * The storefront has answered that it won't do what it was asked for. Any other failure of a call that changes something
 * leaves open whether it did: no answer, an error of the server (status 5xx), or one that makes no sense.
 */
export const isRefusal = (failure: unknown) =>
  typeof failure === 'object' && !(failure as ApiError | null)?.isServerError && !isAnswerLost(failure)
