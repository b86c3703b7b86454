import type { PartialProduct } from '../records/product'

type Prices = Pick<PartialProduct, 'price_rule' | 'special_price' | 'regular_price' | 'price'>

/** What the customer pays now, in roubles. */
export const getProductActualPrice = ({ price_rule, special_price, regular_price, price }: Prices): number =>
  price_rule || special_price || regular_price || price || 0

/** The price before any discount. */
export const getProductOldPrice = (product: Prices): number => product.regular_price || getProductActualPrice(product)
