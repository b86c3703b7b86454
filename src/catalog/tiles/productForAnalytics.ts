import type { Prepared } from '@/data/products/prepareProduct'
import type { AnyTileProduct } from '@/data/products/tileFields'

/** What a click on a tile reports: the product in the first size that can be bought. */
export function productForAnalytics(product: Prepared<AnyTileProduct>): Prepared<AnyTileProduct> {
  const { isAvailableOnlinePurchase, validSizeList, configurable_children: children } = product
  if (!isAvailableOnlinePurchase || !validSizeList?.length || !children?.length) return product
  const size = validSizeList.find(({ size }) => size)?.size
  const child = size ? children.find(({ product_size }) => product_size === size) : children[0]
  return { ...product, ...child }
}
