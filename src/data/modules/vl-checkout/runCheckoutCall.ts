import { failureText } from '@/core/failureText'
import type { ApiError } from '../../clients/client'
import { logFailure } from '../../log/logFailure'
import { logOrigin } from '../../log/logOrigin'
import type { Store } from '../../store'
import { withLoader } from './withLoader'

interface Report {
  /** Says in the log what failed. */
  prefix: string
  tag: string
  data?: object
}

/** Reports a failed action of the checkout, and gives the error to reject with. */
export const logCheckoutError = ({ state }: Store, failure: unknown, { prefix, tag, data }: Report) =>
  logFailure(failure, `${prefix} :: `, ['checkout', tag], {
    // What the storefront has answered, where it has.
    errorResponseData: JSON.stringify(Object(failure).status ? failure : null),
    code: (failure as Partial<ApiError> | null)?.code ?? '',
    ...logOrigin(state),
    ...data,
  })

interface CheckoutCall extends Report {
  /** Shows the checkout's loader meanwhile. */
  hasLoader?: boolean
  /** The failure may say that the cart has changed meanwhile. */
  tellsOfChange?: boolean
}

/** What the checkout's calls have in common: the loader, and what follows a failure. */
export async function runCheckoutCall<T>(store: Store, call: CheckoutCall, work: () => Promise<T>): Promise<T> {
  async function run() {
    try {
      return await work()
    } catch (failure) {
      // Has the cart changed, or been ordered? The caller must know before it gets the failure, and perhaps shows it.
      if (call.tellsOfChange) {
        await store.dispatch('vl-checkout/processedErrorCheckout', failureText(failure)).catch(() => {})
      }
      throw logCheckoutError(store, failure, call)
    }
  }
  return call.hasLoader ? withLoader(store, run) : run()
}
