import type { PreparedTileProduct } from '@/data/products/prepareProduct'

/** What a click on a tile reports: the product in the first size that can be bought. */
export function productForAnalytics(product: PreparedTileProduct): PreparedTileProduct {
  const { isAvailableOnlinePurchase, validSizeList, configurable_children: children } = product
  if (!isAvailableOnlinePurchase || !validSizeList?.length || !children?.length) return product
  const size = validSizeList.find(({ size }) => size)?.size
  const child = size ? children.find(({ product_size }) => product_size === size) : children[0]
  return { ...product, ...child }
}
