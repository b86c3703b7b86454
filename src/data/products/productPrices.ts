import type { TileProduct } from '../records/product'

type Prices = Pick<TileProduct, 'price_rule' | 'special_price' | 'regular_price' | 'price'>

/** The first that is there: some answers say 0 or an empty text for a price that they don't have. */
const firstOf = (...prices: (number | string | null | undefined)[]) => prices.map(Number).find(Boolean) ?? 0

/** What the customer pays now, in roubles. */
export const getProductActualPrice = ({ price_rule, special_price, regular_price, price }: Prices): number =>
  firstOf(price_rule, special_price, regular_price, price)

/** The price before any discount. */
export const getProductOldPrice = (product: Prices): number =>
  firstOf(product.regular_price, getProductActualPrice(product))
