/*
 * Lets customers list, follow, pay, cancel and repeat their orders, and see purchases made
 * offline. Routes find orders through ordersOf or orderOf, which receive the call, and then derive
 * the state from the order and the shop's clock instead of reading a stored status. Only two
 * routes change anything: cancelling marks the order, and reordering fills a new cart.
 */
import type { OfflineOrder, ReorderResult } from '@/data/records/order'
import { type Answers, type Call, Refusal } from '../answers'
import { addToCart, createCart } from '../cart/carts'
import { customerOf } from '../customers/customerOf'
import { moscowTime } from '../moscowTime'
import { ledgerOf } from '../orders/ledger'
import { checkpointsOf, standOf } from '../orders/life'
import { orderOf, ordersOf } from '../orders/ownOrders'
import { stateOf } from '../orders/stateOf'
import { channelOf, paymentLink, toHistory, toOrder } from '../orders/toOrder'
import { getWrittenReviews } from '../product/writtenReviews'

/**
 * Turns "a,,b" into ["a", "b"]. The filter matters for missing text too: splitting an empty string
 * gives one empty entry, which would count as a condition.
 */
const listOf = (text = '') => text.split(',').filter(Boolean)

export const orders: Answers = {
  'GET /api/ext/bx-user/get/customers/orders/liteData': call => {
    const { status, entity_id, page = 1, count = 10, channel_ids, excluded_channel_ids } = call.query
    const statuses = listOf(status)
    const ids = listOf(entity_id)
    // Conditions that are missing or empty let each order through, and those given must all hold.
    // Without excluded_channel_ids the list is empty, so nothing is excluded.
    const fits = ordersOf(call).filter(order => {
      const isIn = (channels: string) => listOf(channels).includes(String(channelOf(order)))
      return (
        (!statuses.length || statuses.includes(stateOf(call.shop, order).status)) &&
        (!ids.length || ids.includes(String(order.id))) &&
        (!channel_ids || isIn(channel_ids)) &&
        !isIn(excluded_channel_ids)
      )
    })
    const size = Number(count)
    // Pages count from 1: page 2 with a count of 10 takes the entries 10 to 19. The full selection
    // is passed as well, since the page alone cannot tell how many orders fit.
    return toHistory(call.shop, fits, fits.slice((Number(page) - 1) * size, Number(page) * size))
  },

  'GET /api/ext/bx-user/get/customers/order/:id': call => toOrder(call.shop, orderOf(call, call.params.id)),

  'GET /api/ext/bx-user/get/order/:id/payment-redirect': call => {
    const order = orderOf(call, call.params.id)
    // Both flags come from one reading of the clock. isPaid only picks the wording of the refusal;
    // canBePaid decides.
    const { isPaid, canBePaid } = standOf(order, call.shop.now())
    if (!canBePaid) throw new Refusal(isPaid ? 'Этот заказ уже оплачен' : 'Этот заказ больше нельзя оплатить')
    return paymentLink(call, order)
  },

  /** Orders of the old phone app are in no tab. */
  'POST /api/ext/bx-user/counts-by-filter': (call: Call<{ filters: { status: string[] }[] }>) => {
    const stands = ordersOf(call)
      .filter(({ channel }) => channel !== 3)
      .map(order => stateOf(call.shop, order).status as string)
    // An order is counted under each filter that names its status, so filters may overlap, and "*"
    // counts them all.
    return call.body.filters.map(
      ({ status }) => stands.filter(stand => status.includes('*') || status.includes(stand)).length,
    )
  },

  'GET /api/ext/bx-user/get/customers/order/by-increment/:number/tracking': call => {
    const order = ordersOf(call).find(({ number }) => number === call.params.number)
    if (!order) throw new Refusal('Такого заказа нет', 404)
    const progressdetail = checkpointsOf(order, call.shop.now())
    // The last checkpoint gives the current status, so a list that is returned must not be empty.
    // Without a list the answer is an empty object.
    return progressdetail ? { status: progressdetail.at(-1)!.activity, progressdetail } : {}
  },

  'GET /api/ext/bx-user/offline-orders': (call): OfflineOrder[] => {
    const { id } = customerOf(call)
    // The purchases are filtered before they are reversed, so the reversal works on a new array
    // and leaves the ledger's own in order.
    const { purchases } = ledgerOf(call.shop)
    // Narrowed to this customer, so that another customer's review of the same product does not
    // stop them from writing one.
    const reviews = getWrittenReviews(call.shop).filter(({ customerId }) => customerId === id)
    const isReviewed = (id: number) => reviews.some(({ productId }) => productId === id)
    return purchases
      .filter(({ customerId }) => customerId === id)
      .reverse()
      .map(({ id, at, lines }) => ({
        id,
        date: moscowTime(at),
        items: lines.map(({ code, name, size, price, productId, image, urlKey }) => ({
          code,
          name,
          size,
          amount: price,
          product_id: productId,
          product_image: image,
          product_url_key: urlKey,
          commentable: !!productId && !isReviewed(productId),
          commentable_message: !productId
            ? 'Этой вещи больше нет в каталоге'
            : isReviewed(productId)
              ? 'Вы уже оставили отзыв'
              : '',
        })),
      }))
  },

  'POST /api/ext/bx-user/cancel-order': (call: Call<{ orderId: number | string }>) => {
    const { shop } = call
    const order = orderOf(call, call.body.orderId)
    if (!standOf(order, shop.now()).canBeCancelled) throw new Refusal('Этот заказ уже нельзя отменить')
    // Storing the moment is all that happens here, and only once standOf has allowed it.
    order.cancelledAt = shop.now()
    return true
  },

  /** Puts what is in stock into the cart, and names the rest. */
  'GET /api/ext/bx-user/reorder/:id': (call): ReorderResult[] => {
    const { shop } = call
    const order = orderOf(call, call.params.id)
    const cart = createCart(shop, order.customerId)
    // Each line is tried on its own, so one that is refused does not keep the others out of the
    // cart. Two refused lines end up in a single message, joined by "; ".
    const errors = order.lines.flatMap(({ product_id, qty, name, size }) => {
      try {
        addToCart(shop, cart, product_id, qty)
        return []
      } catch (refusal) {
        // Only a Refusal means that the line could not be added. Other errors are passed on, or a
        // fault in the program would be reported as missing stock.
        if (!(refusal instanceof Refusal)) throw refusal
        return [`${name}, размер ${size}`]
      }
    })
    return [{ errors: errors.length ? [{ message: `Нет в наличии: ${errors.join('; ')}` }] : [] }]
  },
}
