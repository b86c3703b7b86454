import type { WishlistCategory, WishlistItem, WishlistListReply } from '../modules/wishlist'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { settleProduct } from './settleProduct'
import { settler } from './settler'
import { textOf } from './textOf'

/** What the customer likes: all of it, or one page. */
export const settleWishlist = settler<WishlistListReply>({
  wishlistItems: listWith(settler<WishlistItem>({ product_id: numberOf, store_id: textOf, product: settleProduct })),
  categoryList: listWith(settler<WishlistCategory>({ id: numberOf })),
  itemsCount: numberOf,
})
