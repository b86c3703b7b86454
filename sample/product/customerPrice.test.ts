/*
 * Holds the cart's price from customerPrice against the one that getProductPrice works out for the
 * product's page. Each kind of customer is tried now and four days later, when a promotion may
 * have ended.
 */
import { expect, test } from 'vitest'
import { getProductPrice, withoutEndedPromotion } from '@/data/products/productPrice'
import type { Customer } from '@/data/records/customer'
import { getProducts } from '../assortment/products'
import { customerPrice, segmentDiscount } from './customerPrice'
import { sizeInCity } from './sizeInCity'

const member: Partial<Customer> = { loyalty_program: { status: 1, current_level: { percent_discount: 7 } } }
const dayIn = (days: number) => Date.now() + days * 86_400_000

test.for<[who: string, customer?: Partial<Customer>]>([
  ['a guest'],
  ['a customer', {}],
  ['a member', member],
  ['a member of the segment', { ...member, need_check_customer_segment: true }],
])('%s pays in the cart what the product’s page says, during promotions and after them', ([, data]) => {
  const customer = data as Customer | undefined
  const level = customer?.loyalty_program ? 7 : 0
  // Products with a special case all take part, the plain ones only from the first 50.
  const products = getProducts().filter(({ case: kind }, index) => kind || index < 50)
  for (const [product, now] of products.flatMap(product => [0, 4].map(days => [product, dayIn(days)] as const))) {
    // The last size carries the largest surcharge where the price depends on the size.
    const stocked = product.sizes.at(-1)!
    const size = sizeInCity(product, stocked, 1)
    const segment = segmentDiscount(size, { customer, now })
    const shown = getProductPrice({
      product: withoutEndedPromotion({ ...product.record, ...size }, now),
      level,
      isSignedIn: !!customer,
      segment: segment && { ...segment, childId: stocked.id },
      bonuses: null,
    })
    const { price, regularPrice, discounts } = customerPrice(product, stocked, 1, { customer, now })
    expect([product.record.url_key, price]).toEqual([product.record.url_key, shown.totalAmountWithDiscount])
    // The discounts have to explain the whole way down from the regular price, with nothing left
    // over.
    expect(discounts.reduce((left, { amount }) => left - amount, regularPrice)).toBe(price)
  }
})
