/*
 * Makes up the order history of one customer from two lists of short descriptions, `recent` and
 * `older`. `earlierOrders` turns each description into a stored order, with goods from
 * `chooseLines` and a destination from `whereTo`. No state is stored: the times of placing,
 * payment and cancelling are set relative to `now`, and the state follows from them. Goods are
 * matched to orders by index, so both functions must go through the two lists in the same order.
 */
import { randomUUID } from 'node:crypto'
import type { OrderAddress } from '@/data/records/order'
import { createRandom } from '../assortment/createRandom'
import { findProduct, getProducts } from '../assortment/products'
import { calculateLines } from '../cart/calculateCart'
import { priceOfAll } from '../cart/calculateTotals'
import { withBonuses } from '../cart/coupons'
import { pickupPointsOf } from '../checkout/pickupPoints'
import { orderNumber } from './orderNumber'
import type { StoredOrder } from './orders'

const minute = 60_000
const day = 1440 * minute

/** A shop of ours, a partner's point, or the customer's door. */
type Place = 'shop' | 'partner' | 'courier'
interface Earlier {
  /**
   * Fractions count: 0.003 days is a little over four minutes, so that order is still within the
   * 40 minutes it has for its payment.
   */
  daysAgo: number
  place: Place
  /**
   * Without a method, the order counts as `rbs`.
   */
  method?: 'rbs' | 'cashondelivery'
  /**
   * Leaves out `paidAt`. An `rbs` order without it never gets past waiting for payment, and is
   * cancelled when that time is over.
   */
  isUnpaid?: boolean
  /** Days after which the customer cancelled it. */
  cancelledAfter?: number
  channel?: number
  /** Bonus roubles that paid a part of the price. */
  bonuses?: number
}

/** An order in each state, the newest first. Those that were received can still be sent back. */
const recent: Earlier[] = [
  { daysAgo: 0.003, place: 'shop', isUnpaid: true },
  { daysAgo: 0.4, place: 'courier', method: 'cashondelivery' },
  { daysAgo: 1.4, place: 'partner' },
  { daysAgo: 2.3, place: 'shop', method: 'cashondelivery' },
  { daysAgo: 3.4, place: 'courier' },
  { daysAgo: 4.2, place: 'shop' },
  { daysAgo: 5.3, place: 'partner' },
  { daysAgo: 6.5, place: 'courier', cancelledAfter: 1.2 },
  { daysAgo: 7.6, place: 'shop' },
  { daysAgo: 9.2, place: 'courier', method: 'cashondelivery', bonuses: 900 },
  { daysAgo: 12.4, place: 'partner' },
  { daysAgo: 15.1, place: 'shop', isUnpaid: true },
  { daysAgo: 16.5, place: 'courier' },
  { daysAgo: 18.7, place: 'shop', method: 'cashondelivery' },
]
/** Where the orders of the rest of the year went, in turn. */
const places: Place[] = ['courier', 'shop', 'shop', 'partner']
/**
 * From 31.3 to 346.4 days ago, in steps of 13.7. Every third is paid on delivery, starting with
 * the first. Those at 5 and 16 are cancelled after 2.1 days, when they are packed but not yet
 * handed over.
 */
const older = Array.from(
  { length: 24 },
  (_, index): Earlier => ({
    daysAgo: 31.3 + index * 13.7,
    place: places[index % places.length],
    method: index % 3 ? 'rbs' : 'cashondelivery',
    ...(index % 11 === 5 && { cancelledAfter: 2.1 }),
    ...(index === 9 && { channel: 3 }),
  }),
)

const customer = { firstname: 'Анна', lastname: 'Королёва', telephone: '79000000001' }

/**
 * Gives nothing for a courier, which `whereTo` takes as delivery to the door.
 */
function pointFor(place: Place) {
  const isOurs = (code: string) => code === 'vlpickup_vlpickup'
  if (place !== 'courier') {
    // For a partner the right side is false, so the first point that isn't ours is found.
    return pickupPointsOf('Москва').find(({ shipping_method }) => isOurs(shipping_method) === (place === 'shop'))
  }
}

function whereTo(place: Place): Pick<StoredOrder, 'delivery' | 'address'> {
  const point = pointFor(place)
  // The city has a field of its own, so it is cut from the start of the street.
  const to = point ? { street: point.address.replace('Москва, ', '') } : { street: 'ул Садовая', house: '12' }
  const address: OrderAddress = { ...customer, city: 'Москва', ...to }
  const delivery = point
    ? ({ kind: 'pickup', methodCode: 'generalpickup', city: 'Москва', point } as const)
    : ({ kind: 'courier', methodCode: 'vlcarrier', city: 'Москва' } as const)
  return { delivery, address }
}

/** Two or three products for each order: the same at every start. */
function chooseLines() {
  // The fixed seed gives the same shuffle each time, as long as the products are the same.
  const random = createRandom(2026)
  // At most one size of each product, so no order holds two sizes of the same thing.
  const sizes = getProducts()
    .filter(({ record, categories }) => record.price_rule! < 9000 && categories.some(({ name }) => name === 'Женщины'))
    .flatMap(({ sizes }) => sizes.filter(({ inWarehouse }) => inWarehouse > 1).slice(0, 1))
  const findSize = (id: number) => {
    const product = findProduct(id)!
    return { product, size: product.sizes.find(size => size.id === id)! }
  }
  const chosen = random.shuffle(sizes)
  return [...recent, ...older].map(({ bonuses }, index) => {
    // Orders take turns with two and three lines. Steps of three keep them apart: order 1 takes 3,
    // 4 and 5, order 2 takes 6 and 7. The remainder starts over when the sizes run out.
    const lines = Array.from({ length: 2 + (index % 2) }, (_, place) => chosen[(3 * index + place) % chosen.length])
    // Ids are unique across all orders: order 0 has 1 and 2, order 1 has 11, 12 and 13.
    const cartLines = lines.map(({ id }, place) => ({ id: 10 * index + place + 1, productId: id, qty: 1 }))
    return withBonuses(calculateLines(cartLines, { findSize, now: Date.now() }), bonuses).map(line => ({
      ...line,
      product_options: { simple_sku: findSize(line.product_id).size.sku },
    }))
  })
}
let lines: ReturnType<typeof chooseLines> | undefined

/**
 * A year of orders by the README's customer, the newest last. Each step takes a day, so that their states last for a
 * while.
 */
export function earlierOrders(now: number): StoredOrder[] {
  // Chosen once per process. Later calls reuse the same line objects, so a change to one would
  // show in every history made from them.
  lines ??= chooseLines()
  const orders = [...recent, ...older].map((order, index): StoredOrder => {
    const { daysAgo, place, method = 'rbs', isUnpaid, cancelledAfter, channel } = order
    // Counts down because the newest comes first here: it gets 150, the oldest 113.
    const id = 150 - index
    const placedAt = now - daysAgo * day
    const goods = lines![index]
    // Every fourth order pays for shipping, starting with the newest.
    const shipping = index % 4 ? 0 : 199
    return {
      id,
      number: orderNumber(id),
      customerId: 500,
      quoteId: id,
      isSplit: false,
      channel,
      lines: goods,
      shipping,
      total: priceOfAll(goods) + shipping,
      method,
      paymentId: randomUUID(),
      ...whereTo(place),
      hearsBySms: true,
      placedAt,
      ...(method === 'rbs' && !isUnpaid && { paidAt: placedAt + 3 * minute }),
      ...(cancelledAfter && { cancelledAt: placedAt + cancelledAfter * day }),
      pace: day,
      isRestocked: daysAgo > 6,
    }
  })
  // Puts the oldest first, so that ids and times rise together.
  return orders.reverse()
}
