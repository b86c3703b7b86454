import { failureText } from '@/core/failureText'
import { timeoutMessage } from './call'

interface Attempt<Options, Answer> {
  /** Rejects only where no answer came. */
  requestHandler: (options: Options) => Promise<Answer>
  options: Options
  /** Attempts in all. */
  retryLimit?: number
  /** Milliseconds between two attempts. */
  retryDelay?: number
  currentAttempt?: number
}

/** Sends again after a network failure, but not after a time-out: the customer has waited long enough. */
export async function retryRequest<Options, Answer>(attempt: Attempt<Options, Answer>): Promise<Answer> {
  const { requestHandler, options, retryLimit = 0, retryDelay = 500, currentAttempt = 1 } = attempt
  try {
    return await requestHandler(options)
  } catch (failure) {
    if (currentAttempt >= retryLimit || failureText(failure) === timeoutMessage) throw failure
  }
  await new Promise(resolve => setTimeout(resolve, retryDelay))
  return retryRequest({ ...attempt, currentAttempt: currentAttempt + 1 })
}
