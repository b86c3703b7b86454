import type { WishlistCategory, WishlistItem, WishlistListReply, WishlistProduct } from '../modules/wishlist'
import { flagIfAny, flagOf } from './flagOf'
import { listWith } from './listOf'
import { normalizeProduct } from './normalizeProduct'
import { normalizer, type Sent } from './normalizer'
import { numberOf } from './numberOf'
import { plainText } from './plainText'
import { textOf } from './textOf'

/** The product, and whether the size on the wishlist can be had. */
const normalizeLiked = (sent: Sent<WishlistProduct>): WishlistProduct => ({
  ...normalizeProduct(sent),
  canAddToCart: flagIfAny(sent?.canAddToCart),
  canReserve: flagIfAny(sent?.canReserve),
})

/** The wishlist, whole or one page of it. */
export const normalizeWishlist = normalizer<WishlistListReply>({
  wishlistItems: listWith(
    normalizer<WishlistItem>({ product_id: numberOf, store_id: textOf, product: normalizeLiked, qty: () => 1 }),
  ),
  categoryList: listWith(normalizer<WishlistCategory>({ id: numberOf, name: plainText })),
  itemsCount: numberOf,
  isWishlistRequestDisabled: flagOf,
})
