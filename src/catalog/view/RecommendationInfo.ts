import type { Prepared } from '@/data/products/prepareProduct'
import type { Product } from '@/data/records/product'

/** What a category recommends. Phones show it among the products, after the one at `index`. */
export interface RecommendationInfo {
  title: string
  productList: Prepared<Product>[]
  index: number
}
