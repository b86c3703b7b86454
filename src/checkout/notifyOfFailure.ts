import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'

/**
 * Says why a choice on the checkout's page has failed. Once the cart has been ordered, in another tab too, nothing can be
 * chosen any more, and the page is on its way to the order.
 */
export function notifyOfFailure({ getters }: Store, failure: unknown, context: string) {
  if (!getters['vl-checkout/isCartOrdered']) notify('error', failureText(failure), context)
}
