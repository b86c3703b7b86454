/** Calls of the storefront API about bonuses. */
export const bonuses = {
  product_info: '/api/ext/bx-bonuses/product',
  cart_info: '/api/ext/bx-bonuses/cart',
  apply: '/api/ext/bx-bonuses/apply',
  remove: '/api/ext/bx-bonuses/remove',
  user_info: '/api/ext/bx-bonuses/user-bonuses',
  bonus_details: '/api/ext/bx-bonuses/user-bonus-details',
}
