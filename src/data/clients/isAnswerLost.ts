import { CodeLost } from '../store'

/** The status of the storefront's answer, also where the failure was reported and wrapped since. */
function statusOf(failure: unknown): number | undefined {
  const { status, cause } = Object(failure)
  return status ?? (cause && statusOf(cause))
}

/** No answer came: the storefront may still have done what it was asked for. */
export const isAnswerLost = (failure: unknown) =>
  !(failure instanceof CodeLost) && [undefined, 502, 504].includes(statusOf(failure))

/**
 * The storefront has answered that it won't do what it was asked for. Any other failure of a call that changes something
 * leaves open whether it did: no answer, an error of the server (status 5xx), or one that makes no sense.
 */
export const isRefusal = (failure: unknown) => (statusOf(failure) ?? 500) < 500
