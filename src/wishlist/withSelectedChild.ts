import type { WishlistProduct } from '@/data/modules/wishlist'

/** The product as cart and wishlist take it: the fields of its first size replace its own. */
export function withSelectedChild(product: WishlistProduct) {
  const [size] = product.configurable_children ?? []
  if (!size) return product
  const { id: childId, sku: childSku, ...fields } = size
  return { ...product, ...fields, childId, childSku, childProductSize: size.product_size }
}
