import type { WishlistProduct } from '@/data/modules/wishlist'

/** The product as cart and wishlist take it: with the fields of its size, the first one, laid over it. */
export function withSelectedChild(product: WishlistProduct) {
  const [size] = product.configurable_children ?? []
  if (!size) return product
  const { id: childId, sku: childSku, ...fields } = size
  return { ...product, ...fields, childId, childSku, childProductSize: size.product_size }
}
