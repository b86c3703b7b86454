import type { PreparedProduct } from './prepareProduct'

/** Sizes that can be bought online. */
export const getSizesList = ({ isAvailableOnlinePurchase, validSizeList }: PreparedProduct) =>
  (isAvailableOnlinePurchase && validSizeList) || []

/** What a click on a tile reports: the product in the first size that can be bought. */
export function productForAnalytics(product: PreparedProduct): PreparedProduct {
  const sizes = getSizesList(product)
  const children = product.configurable_children
  if (!children?.length || !sizes.length) return product
  const size = sizes.find(({ size }) => size)?.size
  const child = size ? children.find(({ product_size }) => Number(product_size) === Number(size)) : children[0]
  return { ...product, ...child }
}
