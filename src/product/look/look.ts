import type { PreparedProduct } from '@/data/products/prepareProduct'

/** One chosen size of a product of the look. */
export interface LookSelectedProduct {
  product: PreparedProduct
  /** Its `product_size`. */
  size_id: number
  label: string
}

/** Labels of the chosen sizes, by "product-size". */
export type SelectedProductsMapping = Record<string, string>

export const getSelectedProductsMapping = (selected: LookSelectedProduct[]): SelectedProductsMapping =>
  Object.fromEntries(selected.map(({ product, size_id, label }) => [`${product.id}-${size_id}`, label]))

/** The label of the size that is chosen for this product; nothing if none is. */
export const getChosenSizeLabel = (mapping: SelectedProductsMapping, product: PreparedProduct) =>
  Object.entries(mapping).find(([key]) => key.startsWith(`${product.id}-`))?.[1]
