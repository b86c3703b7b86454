/** Products, sizes and cart lines name the id of a size in their own ways. */
export interface SizeIds {
  product_id?: number
  child_product_id?: number
  childId?: number
  id?: number
  entity_id?: number
}

/** The id of the size under which the wishlist keeps a product. */
export const wishlistProductId = ({ product_id, child_product_id, childId, id, entity_id }: SizeIds) =>
  product_id || child_product_id || childId || id || entity_id || 0
