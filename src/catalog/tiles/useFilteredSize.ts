import type { Prepared } from '@/data/products/prepareProduct'
import type { ListedProduct } from '@/data/products/tileFields'
import { useStore } from '@/data/store'

/** In a listing filtered by one size, products open in that size: gives its label if the product is sold in it. */
export function useFilteredSize() {
  const { state } = useStore()
  return ({ validSizeList = [] }: Prepared<ListedProduct>) => {
    const entry = state.category.filters.chosen.product_size
    const ids = entry && 'value' in entry ? entry.value : []
    return ids.length === 1 ? validSizeList.find(({ size }) => String(size) === ids[0])?.label : undefined
  }
}
