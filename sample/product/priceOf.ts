/*
 * Works out a size's regular, special and final price, and names the steps between them as
 * discounts.
 */
import type { DiscountAmount } from '@/data/records/cart'
import type { StockedProduct, StockedSize } from '../assortment/products'

/** What one size costs everybody, and why it is less than the regular price. */
export function priceOf({ record, sizes, case: kind }: StockedProduct, size: StockedSize) {
  // The size must be one of this product's. The third, at index 2, costs 200 more.
  const surcharge = kind === 'priceBySize' ? sizes.findIndex(({ id }) => id === size.id) * 100 : 0
  const regularPrice = record.regular_price! + surcharge
  const specialPrice = record.special_price ? record.special_price + surcharge : null
  const price = record.price_rule! + surcharge
  const beforeRules = specialPrice ?? regularPrice
  // From 5000 by way of 4000 to 3500 gives 1000 and 500; steps of 0 are dropped.
  const discounts: DiscountAmount[] = [
    { title: 'Распродажа', amount: regularPrice - beforeRules },
    { title: 'Дополнительная скидка', amount: beforeRules - price },
  ].filter(({ amount }) => amount)
  return { regularPrice, specialPrice, price, discounts }
}
