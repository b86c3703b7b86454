import { usePaymentLinkHandler } from '@/checkout/usePaymentLinkHandler'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'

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
          return tellResult(paid.entity_id, result, 'Лк :: Мой заказ')
        },
      })
    } catch (failure) {
      const context = 'ЛК :: История заказов :: Заказ :: Ошибка при переходе на страницу оплаты'
      notify('error', failureText(failure), context)
      reload() // the order may have been paid in another tab
    }
  })
  return { paymentLoading, paymentRedirect }
}
