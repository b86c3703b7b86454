import type { WishlistCategory, WishlistItem, WishlistListReply, WishlistProduct } from '../modules/wishlist'
import { flagIfAny, flagOf } from './flagOf'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText } from './plainText'
import { settleProduct } from './settleProduct'
import { type Sent, settler } from './settler'
import { textOf } from './textOf'

/** The product, and whether the size on the wishlist can be had. */
const settleLiked = (sent: Sent<WishlistProduct>): WishlistProduct => ({
  ...settleProduct(sent),
  canAddToCart: flagIfAny(sent?.canAddToCart),
  canReserve: flagIfAny(sent?.canReserve),
})

/** The wishlist, whole or one page of it. */
export const settleWishlist = settler<WishlistListReply>({
  wishlistItems: listWith(
    settler<WishlistItem>({ product_id: numberOf, store_id: textOf, product: settleLiked, qty: () => 1 }),
  ),
  categoryList: listWith(settler<WishlistCategory>({ id: numberOf, name: plainText })),
  itemsCount: numberOf,
  isWishlistRequestDisabled: flagOf,
})
