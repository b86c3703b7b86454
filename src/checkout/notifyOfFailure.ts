import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'

/**
 * Says why a choice in the checkout has failed. Not once the cart has been ordered, maybe in another tab: the page is
 * already on its way to the order.
 */
export function notifyOfFailure({ getters }: Store, failure: unknown, context: string) {
  if (!getters['vl-checkout/isCartOrdered']) notify('error', failureText(failure), context)
}
