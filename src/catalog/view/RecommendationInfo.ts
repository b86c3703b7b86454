import type { Prepared } from '@/data/products/prepareProduct'
import type { ListedProduct } from '@/data/products/tileFields'

/** What a category recommends. Phones show it among the products, after the one at `index`. */
export interface RecommendationInfo {
  title: string
  productList: Prepared<ListedProduct>[]
  index: number
}
