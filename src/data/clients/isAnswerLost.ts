import { failureText } from '@/core/failureText'
import { timeoutMessage } from './call'
import { networkErrorMessages } from './retryRequest'

/** No answer came, so the storefront may have done all the same what it was asked for. */
export const isAnswerLost = (failure: unknown) =>
  [timeoutMessage, ...networkErrorMessages].includes(failureText(failure)) ||
  /status code 50[24]/.test(failureText(failure))
