/*
 * Lets tests prepare a shop and look inside it: add customers, payments and purchases, move its
 * clock, plan faults, and read what it has sent or recorded. Each answer works on the shop that
 * its call names, so tests with separate shops don't meet. Calls under `/test/` skip faults, the
 * log of calls and the other dialect, and their results go out unwrapped, so the controls work
 * even while the shop is told to fail.
 */
import type { Answers, Call } from '../answers'
import { dropCarts } from '../cart/carts'
import { sellOut } from '../cart/stock'
import { getCodes } from '../customers/codes'
import { forgetConfirmedPhones } from '../customers/confirmedPhones'
import { endAllSessions, openSession } from '../customers/customerOf'
import { addCustomer, type CustomerData, toRecord } from '../customers/customers'
import { getLetters } from '../customers/letters'
import { ledgerOf, type ShopPurchase } from '../orders/ledger'
import { getOrders } from '../orders/orders'
import type { Fault, Shop } from '../Shop'
import { getPushes, sendPush } from './devices'

/** What a storefront forgets after a while. */
const forgettable = {
  sessions: endAllSessions,
  carts: dropCarts,
  codes(shop: Shop) {
    // Emptied in place, because a new array would leave the shop holding the old one. Confirmed
    // phones go too, so a registration under way has to start again from a code.
    getCodes(shop).length = 0
    forgetConfirmedPhones(shop)
  },
}
export type Forgettable = keyof typeof forgettable

/** For tests: see controls.ts. */
export const testControls: Answers = {
  'POST /test/customers': ({ shop, body }: Call<Partial<CustomerData> & { password?: string; bonuses?: number }>) => {
    // Defaults fill in only what is undefined. The phone is made from a new id padded to seven
    // digits: id 42 gives "79990000042".
    const {
      password = 'velmora-1',
      bonuses = 0,
      phone = `7999${String(shop.newId()).padStart(7, '0')}`,
      ...data
    } = body
    const customer = addCustomer(shop, { ...data, phone }, password)
    const gift = { customerId: customer.id, title: 'Приветственные бонусы', amount: bonuses, at: shop.now() }
    // With no bonuses the ledger gets no entry, rather than a gift of 0.
    if (bonuses) ledgerOf(shop).gifts.push(gift)
    return { token: openSession(shop, customer.id), customer: toRecord(customer) }
  },
  'GET /test/letters': ({ shop }) => getLetters(shop),
  'GET /test/codes': ({ shop }) => getCodes(shop),
  'POST /test/sold-out': ({ shop, body }: Call<{ sizeId: number }>) => sellOut(shop, body.sizeId),
  'POST /test/payments': ({ shop, body }: Call<{ orderId: number }>) => {
    // The order has to exist: for an unknown id `find` gives undefined and the assignment throws.
    getOrders(shop).find(({ id }) => id === body.orderId)!.paidAt = shop.now()
  },
  'POST /test/purchases': ({ shop, body }: Call<Pick<ShopPurchase, 'customerId' | 'lines'>>) => {
    // The id and the time follow the spread, so the shop's own values win over any in the body.
    ledgerOf(shop).purchases.push({ ...body, id: shop.newId(), at: shop.now() })
  },
  'POST /test/pushes': ({ shop, body }: Call<Parameters<typeof sendPush>[1]>) => sendPush(shop, body),
  'GET /test/pushes': ({ shop }) => getPushes(shop),
  'POST /test/time': ({ shop, body }: Call<{ minutes: number }>) => shop.skipTime(body.minutes * 60_000),
  'POST /test/forget': ({ shop, body }: Call<{ what: Forgettable[] }>) => {
    // Runs in the order given. An unknown name throws, and what came before it is already
    // forgotten.
    for (const thing of body.what) forgettable[thing](shop)
  },

  'POST /test/faults': ({ shop, body }: { shop: { faults: Fault[] }; body: Fault }) => void shop.faults.push(body),
  'GET /test/calls': ({ shop }) => shop.calls,
  'GET /test/logs': ({ shop }) => shop.logs,
  'GET /test/unknown-calls': ({ shop }) => shop.unknownCalls,
  'GET /test/flaws': ({ shop }) => shop.flaws,
  'POST /test/dialect': ({ shop }) => {
    // Read whenever an answer is about to be sent, so it takes effect from the next call.
    shop.speaksOtherwise = true
  },
  'POST /test/reset': ({ shop }) => shop.reset(),
}
