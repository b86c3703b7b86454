import type { PreparedProduct } from '@/data/products/prepareProduct'

/** What a category recommends on phones: among its products, behind the one at `index`. */
export interface RecommendationInfo {
  title: string
  productList: PreparedProduct[]
  index: number
}
