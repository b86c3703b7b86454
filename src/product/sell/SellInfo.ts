import type { Product } from '@/data/records/product'

/** What the page gives to the block that sells. */
export interface SellInfo {
  product: Product
  /** "/kazan", or empty for the default city. */
  actualUrl: string
  availability: 'InStock' | 'OutOfStock'
  /** The product's whole address, without a city. */
  staticProductLink: string
}
