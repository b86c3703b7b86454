import { type Answers, type Call, Refusal } from '../answers'
import { standOf } from '../orders/life'
import { orderOf, ordersOf } from '../orders/orders'
import { paymentLink, toHistory, toOrder } from '../orders/toOrder'

const listOf = (text = '') => text.split(',').filter(Boolean)

export const orders: Answers = {
  'GET /api/ext/bx-user/get/customers/orders/liteData': call => {
    const { status, entity_id, page = 1, count = 10, channel_ids, excluded_channel_ids } = call.query
    const now = call.shop.now()
    const statuses = listOf(status)
    const ids = listOf(entity_id)
    const fits = ordersOf(call).filter(order => {
      const channel = String(toOrder(order, now).channel_id)
      return (
        (!statuses.length || statuses.includes(standOf(order, now).status)) &&
        (!ids.length || ids.includes(String(order.id))) &&
        (!channel_ids || listOf(channel_ids).includes(channel)) &&
        !listOf(excluded_channel_ids).includes(channel)
      )
    })
    const size = Number(count)
    return toHistory(fits, fits.slice((Number(page) - 1) * size, Number(page) * size), now)
  },

  /** A filter counts the orders in one of its states; "*" is any. */
  'POST /api/ext/bx-user/counts-by-filter': (call: Call<{ filters: { status: string[] }[] }>) => {
    const statuses = ordersOf(call).map(order => standOf(order, call.shop.now()).status)
    return call.body.filters.map(
      filter => statuses.filter(status => filter.status.includes('*') || filter.status.includes(status)).length,
    )
  },

  'GET /api/ext/bx-user/get/order/:id/payment-redirect': call => {
    const order = orderOf(call, call.params.id)
    const { isPaid, canBePaid } = standOf(order, call.shop.now())
    if (!canBePaid) throw new Refusal(isPaid ? 'Этот заказ уже оплачен' : 'Этот заказ больше нельзя оплатить')
    return paymentLink(call, order)
  },
}
