import type { Product } from '@/data/records/product'

type Prices = Pick<Product, 'price_rule' | 'special_price' | 'regular_price' | 'price'>

/** What the customer pays now, in roubles. */
export const getProductActualPrice = ({ price_rule, special_price, regular_price, price }: Prices): number =>
  Number(price_rule || special_price || regular_price || price || 0)

/** The price before any discount. */
export const getProductOldPrice = (product: Prices): number =>
  Number(product.regular_price || 0) || getProductActualPrice(product)
