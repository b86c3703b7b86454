import { isRefusal } from '../../clients/isAnswerLost'
import type { CheckoutTotals } from '../../records/checkout'
import type { Store } from '../../store'
import { checkoutOf } from './checkoutOf'

/**
 * Sends, once, a change of what the checkout costs, and loads the totals that follow. Where no answer came, they tell
 * whether the change was made: then it resolves to nothing.
 */
export async function changeCheckout<Reply>(
  store: Store,
  send: () => Promise<Reply>,
  isMade: (totals: CheckoutTotals) => boolean,
): Promise<Reply | undefined> {
  const loadTotals = () => store.dispatch('vl-checkout/getTotalsInformation')
  let reply: Reply | undefined
  try {
    reply = await send()
  } catch (failure) {
    if (isRefusal(failure)) throw failure
    await loadTotals().catch(() => Promise.reject(failure))
    const { totals } = checkoutOf(store.state)
    if (!totals || !isMade(totals)) throw failure
    return
  }
  await loadTotals().catch(() => {}) // the change is made, and the page shows that there is no sum
  return reply
}
