import type { Prepared } from '@/data/products/prepareProduct'
import type { Product } from '@/data/records/product'

/** What a category recommends on phones: among its products, behind the one at `index`. */
export interface RecommendationInfo {
  title: string
  productList: Prepared<Product>[]
  index: number
}
