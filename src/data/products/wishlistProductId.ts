/** Products, sizes and cart lines name the id of a size in their own ways. */
export interface SizeIds {
  product_id?: number | string
  child_product_id?: number | string
  childId?: number | string
  id?: number | string
  entity_id?: number | string
}

const whole = (id?: number | string) => Number.parseInt(String(id), 10) || 0

/** The id of the size under which the wishlist keeps a product. */
export const wishlistProductId = ({ product_id, child_product_id, childId, id, entity_id }: SizeIds) =>
  product_id || whole(child_product_id) || whole(childId) || whole(id) || whole(entity_id)
