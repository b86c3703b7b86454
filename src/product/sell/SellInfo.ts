import type { Product } from '@/data/records/product'

/** What the block with price, sizes and the cart's button gets from the page. */
export interface SellInfo {
  product: Product
  /** The city's prefix, "/kazan"; empty for the default city. */
  actualUrl: string
  availability: 'InStock' | 'OutOfStock'
  /** The product's whole address, without a city. */
  staticProductLink: string
}
