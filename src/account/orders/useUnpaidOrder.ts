import type { PaymentRedirectResult } from '@/checkout/openPaymentLink'
import { usePaymentLinkHandler } from '@/checkout/usePaymentLinkHandler'
import { failureText } from '@/core/failureText'
import { loadOrder } from '@/data/modules/user/loadOrder'
import { notify } from '@/data/notify'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'

/** Pays an order that the checkout has left unpaid. `reload` then loads the order again. */
export function useUnpaidOrder(order: () => Order | undefined, reload: () => unknown) {
  const store = useStore()
  const { openPaymentLink, updateOrderCanPayInfo } = usePaymentLinkHandler()
  const contextInfo = 'Лк :: Мой заказ'

  const { isBusy: paymentLoading, run: paymentRedirect } = useBusy(async () => {
    const paid = order()
    if (!paid) return
    try {
      updateOrderCanPayInfo({ canPayStatus: !!paid.can_pay, contextInfo })
      const link = await store.dispatch('user/getOrderPaymentRedirect', paid.entity_id)
      await openPaymentLink({
        link,
        orderId: paid.entity_id,
        order: paid,
        needRedirectToTyPage: false,
        paymentRedirectCallback: result => tellResult(paid.entity_id, result),
      })
    } catch (failure) {
      const context = 'ЛК :: История заказов :: Заказ :: Ошибка при переходе на страницу оплаты'
      notify('error', failureText(failure), context)
      reload() // the order may have been paid in another tab
    }
  })

  /**
   * In the phone app: says how the payment ended. If the bank's window was closed without a result, the order shows it.
   */
  async function tellResult(orderId: number, result: PaymentRedirectResult) {
    reload()
    if (result) {
      const context = 'ЛК :: История заказов :: Заказ :: Вызов после открытия ссылки на оплату'
      return notify(result.type, result.message, context)
    }
    const paid = await loadOrder(store, orderId).catch(() => undefined)
    if (paid) updateOrderCanPayInfo({ needNotify: true, canPayStatus: !!paid.can_pay, contextInfo })
  }
  return { paymentLoading, paymentRedirect }
}
