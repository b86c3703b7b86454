/*
 * Fetches a payment link for the order, hands it to the payment handler and tells the customer the
 * result. The order is read anew at each run, so a run before it has loaded ends without a
 * request. The callback and the failure path both start a reload before they tell the result.
 */
import { usePaymentLinkHandler } from '@/checkout/usePaymentLinkHandler'
import { failureText } from '@/core/failureText'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'

const contextInfo = 'Лк :: Мой заказ'

/** Pays an order that the checkout has left unpaid. `reload` then loads the order again. */
export function useUnpaidOrder(order: () => Order | undefined, reload: () => unknown) {
  const { dispatch } = useStore()
  const { openPaymentLink, tellResult } = usePaymentLinkHandler()

  const { isBusy: paymentLoading, run: paymentRedirect } = useBusy(async () => {
    const paid = order()
    if (!paid) return
    try {
      const link = await dispatch('user/getOrderPaymentRedirect', paid.entity_id)
      await openPaymentLink({
        link,
        orderId: paid.entity_id,
        order: paid,
        needRedirectToTyPage: false,
        paymentRedirectCallback(result) {
          reload()
          return tellResult(paid.entity_id, result, contextInfo)
        },
      })
    } catch (failure) {
      // Reached when either the link request or the opening of the link fails. The reload isn't
      // awaited, so the message doesn't wait for it.
      reload()
      await tellResult(paid.entity_id, { type: 'error', message: failureText(failure) }, contextInfo)
    }
  })
  return { paymentLoading, paymentRedirect }
}
