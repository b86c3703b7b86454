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

export const getLookProductId = ({ id, product_id }: { id?: number | string; product_id?: number | string }) =>
  Number.parseInt(String(id || product_id), 10)

export const getSelectedProductsMapping = (selected: LookSelectedProduct[]): SelectedProductsMapping =>
  Object.fromEntries(selected.map(({ product, size_id, label }) => [`${getLookProductId(product)}-${size_id}`, label]))

/** The label of the size that is chosen for this product; nothing if none is. */
export const getChosenSizeLabel = (mapping: SelectedProductsMapping, product: PreparedProduct) =>
  Object.entries(mapping).find(([key]) => key.startsWith(`${getLookProductId(product)}-`))?.[1]
