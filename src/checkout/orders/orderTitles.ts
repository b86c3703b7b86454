import { isCancelled, isPaidOnline } from '@/data/modules/vl-checkout/sentOrder'
import type { Order } from '@/data/records/order'

const ordinals = ['Первое', 'Второе', 'Третье', 'Четвертое', 'Пятое']

/** The title of one shipment out of `count`. There are ordinals only for the first five. */
export function sendingTitleText(index: number, count: number) {
  const which = count === 1 ? 'Отдельное' : ordinals[index]
  return which ? `${which} отправление` : 'Отправление'
}

/** All orders of a checkout are paid in the same way, so the first one tells. */
export const isPaidOnReceipt = ([order]: Order[]) => !!order && !isPaidOnline(order)

export const isPaymentCompleted = (orders: Order[]) =>
  !isPaidOnReceipt(orders) && orders.length > 0 && orders.every(({ payment_status }) => payment_status)

/** An order that was cancelled is neither to be paid nor thanked for. */
export const withoutCancelled = (orders: Order[]) => orders.filter(order => !isCancelled(order))

export function pageTitle(all: Order[]) {
  const orders = withoutCancelled(all)
  if (all.length && !orders.length) return all.length > 1 ? 'Ваши заказы отменены' : 'Ваш заказ отменён'
  if (isPaidOnReceipt(orders)) return orders.length > 1 ? 'Ваши заказы успешно созданы' : 'Ваш заказ успешно создан'
  return isPaymentCompleted(orders) ? 'Ваш заказ полностью оплачен' : 'Оплата'
}

export const orderIncrementTitle = (orders: Order[]) =>
  `${orders.length > 1 ? 'Номера заказов' : 'Номер заказа'}: ${orders.map(order => order.increment_id).join(', ')}`
