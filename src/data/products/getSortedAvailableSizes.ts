import type { SizeOption } from '@/data/records/product'
import type { OutfitProduct, RelatedProduct } from './tileFields'

/** The product's sizes, smallest first; letter sizes keep their order. */
export const getSortedAvailableSizes = (product?: OutfitProduct | RelatedProduct): SizeOption[] =>
  (product?.configurable_children ?? [])
    .map(({ id, product_size, product_size_simple, childAvailableForOnlineBuy, stock }) => ({
      attribute_code: 'product_size' as const,
      entity_id: id,
      id: product_size,
      label: product_size_simple,
      isGone: (childAvailableForOnlineBuy ?? stock?.is_in_stock) === false,
    }))
    .sort((a, b) => Number(a.label) - Number(b.label) || 0)
