import { isRefusal } from '../../clients/isAnswerLost'
import type { CheckoutTotals } from '../../records/checkout'
import type { Store } from '../../store'
import { checkoutOf } from './checkoutOf'

/**
 * Sends, once, a change of what the checkout costs, and loads the sums that follow. Where no answer came, they tell
 * whether the change was made: then it resolves to nothing.
 */
export async function changeCheckout<Reply>(
  store: Store,
  send: () => Promise<Reply>,
  isMade: (totals: CheckoutTotals) => boolean,
): Promise<Reply | undefined> {
  const loadSums = () => store.dispatch('vl-checkout/loadSums')
  let reply: Reply | undefined
  try {
    reply = await send()
  } catch (failure) {
    if (isRefusal(failure)) throw failure
    await loadSums().catch(() => Promise.reject(failure))
    const { totals } = checkoutOf(store.state)
    if (!totals || !isMade(totals)) throw failure
    return
  }
  await loadSums().catch(() => {}) // the change is made, and the page shows that there is no sum
  return reply
}
