import { failureText } from '@/core/failureText'

/** What browsers, Node and the phone's HTTP layer say when no answer came. */
export const networkErrorMessages = [
  'Network Error',
  'network error',
  'Failed to fetch',
  'NetworkError when attempting to fetch resource.',
  'The Internet connection appears to be offline.',
  'Load failed',
  'Network request failed',
  'fetch failed',
  'terminated',
]

interface Attempt<Options, Answer> {
  requestHandler: (options: Options) => Promise<Answer>
  options: Options
  /** Attempts in all. */
  retryLimit?: number
  /** Milliseconds between two attempts. */
  retryDelay?: number
  currentAttempt?: number
}

/** Sends again after a network failure, and after no other. */
export async function retryRequest<Options, Answer>(attempt: Attempt<Options, Answer>): Promise<Answer> {
  const { requestHandler, options, retryLimit = 0, retryDelay = 500, currentAttempt = 1 } = attempt
  try {
    return await requestHandler(options)
  } catch (failure) {
    if (currentAttempt >= retryLimit || !networkErrorMessages.includes(failureText(failure))) throw failure
  }
  await new Promise(resolve => setTimeout(resolve, retryDelay))
  return retryRequest({ ...attempt, currentAttempt: currentAttempt + 1 })
}
