/*
 * Carries out what a customer can do with an existing order: repeat it, cancel it or send it back.
 * Each action hands the work to the store and reports failures as notifications. `order` is a
 * function, so each step reads the order as it stands then, which matters once `reload` has run.
 * Repeating and cancelling go through `useBusy`, whose flags are returned next to them.
 */
import { ref } from 'vue'
import { useRouter } from 'vue-router'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { isCancelled, standingOf } from '@/data/modules/vl-checkout/sentOrder'
import { notify } from '@/data/notify'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { toCart } from '@/data/toCart'
import { useBusy } from '@/ui/useBusy'
import { useModal } from '@/ui/useModal'

const context = 'ЛК :: История заказов :: Заказ ::'
const action1 = { label: 'Закрыть', action: 'close' } as const

/** Repeats an order, cancels it or returns its products. `reload` then loads the order again. */
export function useOrderActions(order: () => Order, reload: () => unknown) {
  const { state, dispatch } = useStore()
  const router = useRouter()
  const { closeModal } = useModal()

  const { isBusy: reorder, run: createReOrder } = useBusy(async () => {
    try {
      const result = await dispatch('user/createReOrder', { orderId: order().entity_id })
      // A request that went through can still list errors. Only the first is shown, and it takes
      // the place of the success message; an empty result counts as success.
      const error = result?.errors[0]
      if (error) return void notify('error', error.message, `${context} Повтор заказа с ошибками`, { action1 })
      notify('success', 'Ваша корзина обновлена', `${context} Успешное повторение заказа`, { action2: toCart })
    } catch (failure) {
      notify('error', failureText(failure), `${context} Ошибка при повторе заказа`, { action1 })
    }
  })

  /** Set by hand, since the order may still load with its old status. */
  const orderCanceled = ref(false)
  const { isBusy: isCancelling, run: orderCancel } = useBusy(async () => {
    $bus.$emit('notification-progress-start', 'Отмена заказа ... ')
    // Taken before the request, so the messages name the order that was pressed, whatever
    // `order()` gives after a reload.
    const { entity_id, increment_id } = order()
    try {
      await dispatch('user/cancelOrder', { orderId: entity_id })
      orderCanceled.value = true
      notify('success', `Заказ № ${increment_id} скоро будет отменен`, `${context} Успешная отмена заказа`)
      reload()
    } catch {
      // Awaited, unlike after a success, because the choice of message below needs the fresh
      // order. With the old one, an order cancelled elsewhere would get the general error.
      await reload()
      // Another tab may have cancelled it, or it is on its way by now.
      const message = isCancelled(order())
        ? standingOf([order()])
        : order().order_cancel_request_is_available
          ? `Произошла ошибка при отмене заказа № ${increment_id}`
          : `Заказ № ${increment_id} уже нельзя отменить`
      notify('error', message, `${context} Ошибка при отмене заказа`, { action1 })
    } finally {
      // Runs after success and failure alike, so neither the modal nor the progress message stays
      // behind.
      closeModal()
      $bus.$emit('notification-progress-stop')
    }
  })

  /** Opens the return of this order. If it was begun before, its choices stay. */
  async function createReturn() {
    if (!order().allowed_to_return) return
    try {
      // With order 142 chosen, coming from 142 again keeps everything; coming from 141 clears the
      // choices first, so that none carry over to the new order.
      if (state.returns?.chosenReturnOrder?.entity_id !== order().entity_id) {
        await dispatch('returns/dataClear')
        await dispatch('returns/setReturnOrder', order())
      }
    } catch (failure) {
      return void notify('error', failureText(failure), `${context} Ошибка при переходе к возврату`, { action1 })
    }
    // Reached only when the store holds this order, since a failure above returns early.
    await router.push({ name: 'my-returns', query: { tab: 'create' } })
  }
  return { reorder, createReOrder, isCancelling, orderCanceled, orderCancel, createReturn }
}
