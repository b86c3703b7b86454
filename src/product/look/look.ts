import type { Prepared } from '@/data/products/prepareProduct'
import type { OutfitProduct, RelatedProduct } from '@/data/products/tileFields'
import type { SizeOption } from '@/data/records/product'

/** A product of an outfit on the home page, or one that goes with the page's own. */
export type LookProduct = Prepared<OutfitProduct | RelatedProduct> & { sortedAvailableSizes?: SizeOption[] }

/** One chosen size of a product of the look. */
export interface LookSelectedProduct {
  product: LookProduct
  /** Its `product_size`. */
  size_id: number
  label: string
}

/** Labels of the chosen sizes, by "product-size". */
export type SelectedProductsMapping = Record<string, string>

export const getSelectedProductsMapping = (selected: LookSelectedProduct[]): SelectedProductsMapping =>
  Object.fromEntries(selected.map(({ product, size_id, label }) => [`${product.id}-${size_id}`, label]))

/** The label of the size that is chosen for this product, if there is one. */
export const getChosenSizeLabel = (mapping: SelectedProductsMapping, product: LookProduct) =>
  Object.entries(mapping).find(([key]) => key.startsWith(`${product.id}-`))?.[1]
