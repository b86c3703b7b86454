import type { DiscountAmount } from '@/data/records/cart'
import type { Customer } from '@/data/records/customer'
import type { ChosenSize, SegmentPersonalDiscount } from '@/data/records/product'
import type { StockedProduct, StockedSize } from '../assortment/products'
import { priceOf } from './priceOf'
import { sizeInCity } from './sizeInCity'

/** The end of a promotion is a time in Moscow. */
const isRunning = (end: string | undefined, now: number) => !!end && Date.parse(`${end.replace(' ', 'T')}+03:00`) > now

/** Whose price it is, and when. Guests pay what everybody pays. */
export interface Buyer {
  customer?: Customer
  /** By the storefront's clock. */
  now: number
}

/** The price of a size for the customer's level, and its promotion if that is running. */
function reductionsOf(size: ChosenSize, { customer, now }: Buyer) {
  const { status, current_level } = customer?.loyalty_program ?? {}
  const level = status ? `level_${current_level?.percent_discount}` : ''
  const strip = isRunning(size.stretch_mark?.date_end, now) ? size.stretch_mark! : undefined
  const byLevel = strip?.prices_by_discount_levels?.[level] ?? size.prices_by_discount_levels?.[level]
  return { strip, byLevel }
}

/**
 * Customers of a certain segment get another 5 percent off prices that are reduced already. A strip that must be shown
 * takes the place of that.
 */
export function segmentDiscount(size: ChosenSize, buyer: Buyer): SegmentPersonalDiscount | null {
  const { strip, byLevel } = reductionsOf(size, buyer)
  if (!buyer.customer?.need_check_customer_segment || !(byLevel || (strip && !strip.force_to_show_stretch))) return null
  const before = Number(strip?.price ?? byLevel?.total ?? size.price_rule)
  const amount = Math.round(before * 0.05)
  const others = strip ? strip.rules_info : (byLevel?.discount_info ?? size.discount_info)
  return {
    total_amount: before - amount,
    discount_info: [
      ...(others ?? []).map(({ rule_id: _, ...line }: { rule_id?: unknown }) => line),
      { title: 'Персональное предложение', amount },
    ],
  }
}

/** What one piece costs this customer, as the product's page says it, and why it is less than the regular price. */
export function customerPrice(product: StockedProduct, stocked: StockedSize, cityId: number, buyer: Buyer) {
  const everybodys = priceOf(product, stocked)
  const size = sizeInCity(product, stocked, cityId)
  const { strip, byLevel } = reductionsOf(size, buyer)
  const segment = segmentDiscount(size, buyer)
  const price = Number(segment?.total_amount ?? byLevel?.total ?? strip?.price ?? everybodys.price)
  const reasons = [segment && 'Персональное предложение', byLevel && 'Скидка по карте', strip && 'Акция']
  const own: DiscountAmount[] = [{ title: reasons.find(Boolean) || '', amount: everybodys.price - price }]
  return { ...everybodys, price, discounts: [...everybodys.discounts, ...own.filter(({ amount }) => amount)] }
}
