/*
 * Runs orders, bonuses and loyalty levels through the shop's API and checks the answers. Each test
 * opens its own shop, signs a customer in and passes the token to the calls that follow, so one
 * test's orders and sales are not set up by another. Where a test needs a later day, a sold-out
 * product or a purchase, it changes the shop through storefront and then asks the API again,
 * because earlier answers are snapshots.
 */
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { BonusHistoryEntry, UserBonusInfo } from '@/data/records/bonuses'
import type { Customer } from '@/data/records/customer'
import type { Order, OrdersHistory, OrderTrackingInfo } from '@/data/records/order'
import { getProducts } from '../assortment/products'

type Shop = ReturnType<typeof openShop>
const thing = { code: 'VM-1', name: 'ПАЛЬТО', size: '44' }

/** The customer whom the README names. */
async function signInFirst({ call }: Shop) {
  const body = { username: '79000000001', password: 'velmora-1' }
  const me = await call<Customer>('/api/ext/bx-user/login-by-phone', { body })
  // The token comes inside the customer's extension_attributes. The assertions are for the type
  // checker only, so an answer without these attributes fails here and not in a later call.
  return { me, token: me.extension_attributes!.login_token! }
}
const getBonuses = async ({ call }: Shop, token: string) => ({
  amount: (await call<UserBonusInfo>('/api/ext/bx-bonuses/user-bonuses', { token })).amount,
  history: await call<BonusHistoryEntry[]>('/api/ext/bx-bonuses/user-bonus-details', { token }),
})
/**
 * Waiting bonuses add nothing here, since toBonusHistory puts them in bonus_total_na and leaves
 * bonus_total at 0. That is why the sum can be compared with the balance.
 */
const sum = (history: BonusHistoryEntry[]) => history.reduce((sum, entry) => sum + entry.bonus_total, 0)

test('the README’s customer has a year behind her, with orders in every state', async () => {
  const shop = openShop()
  const { me, token } = await signInFirst(shop)
  const path = '/api/ext/bx-user/get/customers/orders/liteData?page=1&count=50&excluded_channel_ids=3'
  const { items, total_count } = await shop.call<OrdersHistory>(path, { token })
  expect(total_count).toBeGreaterThan(20)
  // Counts the different statuses on the page, not the orders. Sample orders that gain or lose a
  // status change this number.
  expect(new Set(items.map(({ status }) => status)).size).toBe(8)
  for (const can of ['can_pay', 'order_cancel_request_is_available', 'allowed_to_return'] as const) {
    // Comparing sets demands at least one order with the flag on and one with it off.
    expect(new Set(items.map(order => order[can]))).toEqual(new Set([true, false]))
  }
  const { orders_complete_amount, return_amount } = me.redemption!
  const { current_level, next_level } = me.loyalty_program!
  expect(current_level).toEqual({ percent_discount: 10 })
  // Returns lower what counts towards the level: with 300 000 bought and 20 000 of it returned,
  // 720 000 would remain.
  expect(next_level!.remained_sum).toBe(1_000_000 - orders_complete_amount + return_amount)

  const { amount, history } = await getBonuses(shop, token)
  expect(sum(history)).toBe(amount)
  const texts = new Set(history.map(({ event_type_text }) => event_type_text))
  expect(texts.size).toBe(5)
})

test('an order goes its way, step by step; its carrier reports where it is', async () => {
  const shop = openShop()
  const { token } = await signInFirst(shop)
  const find = async (id: number) => {
    const path = `/api/ext/bx-user/get/customers/orders/liteData?page=1&count=1&entity_id=${id}`
    // The filter by entity_id still answers with a list, so the single order is taken out of it.
    const [order] = (await shop.call<OrdersHistory>(path, { token })).items
    const tracking = `/api/ext/bx-user/get/customers/order/by-increment/${order.increment_id}/tracking`
    return { order, tracking: await shop.call<OrderTrackingInfo>(tracking, { token }) }
  }
  expect(await find(148)).toMatchObject({ order: { status: 'assembly' }, tracking: {} })
  // Three days, given in minutes.
  await shop.storefront.passMinutes(3 * 1440)
  const { order, tracking } = await find(148)
  expect(order).toMatchObject({ status: 'shipped_to_dc', order_cancel_request_is_available: false })
  expect(order.track_number).toBeTruthy()
  // Checkpoints run from the oldest to the newest, so the last one must agree with the overall
  // status.
  expect(tracking.progressdetail!.at(-1)!.activity).toBe(tracking.status)
})

test('a cancelled order is back in stock, and can be repeated without what is sold out', async () => {
  const shop = openShop()
  const { token } = await signInFirst(shop)
  const path = '/api/ext/bx-user/get/customers/orders/liteData?page=1&count=1&entity_id=147'
  const [order] = (await shop.call<OrdersHistory>(path, { token })).items as Order[]
  const cancel = (body: object) => shop.call('/api/ext/bx-user/cancel-order', { token, body })
  expect(await cancel({ orderId: 147 })).toBe(true)
  // A refusal arrives as an answer with an error property, so it is checked on the result and not
  // caught.
  expect(await cancel({ orderId: 147 })).toHaveProperty('error')
  expect(await cancel({ orderId: 142 })).toHaveProperty('error')

  // Order 147 needs two different products: the first gets sold out, the second must still reach
  // the new cart.
  const [first, second] = order.items
  await shop.storefront.sellOut(first.product_id)
  const [{ errors }] = await shop.call<{ errors: { message: string }[] }[]>('/api/ext/bx-user/reorder/147', { token })
  expect(errors[0].message).toContain(first.name)
  const cart = String(await shop.call('/api/cart/create', { token, body: {} }))
  // The product_id of an order's line is the id of a size, so the sizes of all products are
  // searched.
  const inStock = getProducts()
    .flatMap(({ sizes }) => sizes)
    .find(({ id }) => id === second.product_id)!.inWarehouse
  const { items } = await shop.call<{ items: { item_id: number }[] }>('/api/ext/bx-basket/items', { token, cart })
  // The cancelled piece counts again: one more than before the order was cancelled.
  const cartItem = { item_id: items[0].item_id, qty: inStock + 1 }
  expect(await shop.call('/api/ext/bx-basket/items-qty', { token, cart, body: { cartItem } })).not.toHaveProperty(
    'error',
  )
})

test('purchases lead to the next level, and their bonuses lapse after half a year', async () => {
  const shop = openShop()
  const { token, customer } = await shop.storefront.signIn({ loyalty_program: { status: 1 } })
  expect(customer.loyalty_program).toMatchObject({ next_level: { percent_discount: 3, remained_sum: 5000 } })
  // The prices add up to exactly 50 000, which also tests that a level begins at its threshold.
  await shop.storefront.addPurchase(customer.id, { ...thing, price: 49_990 }, { ...thing, price: 10 })
  const me = await shop.call<Customer>('/api/user/me', { token })
  expect(me).toMatchObject({
    loyalty_program: { current_level: { percent_discount: 5 }, next_level: { remained_sum: 70_000 } },
    redemption: { percent: 100, orders_complete_amount: 50_000 },
  })
  // One less than five percent of 50 000, because fractions are dropped line by line: 49 990 gives
  // 2499.5, so 2499, and 10 gives 0.5, so 0.
  expect((await getBonuses(shop, token)).amount).toBe(2499)
  await shop.storefront.passMinutes(180 * 1440)
  const { amount, history } = await getBonuses(shop, token)
  // The earning stays in the history, and a second entry of the opposite amount takes it back:
  // 2499 - 2499 = 0.
  expect([amount, sum(history), history.length]).toEqual([0, 0, 2])
})
