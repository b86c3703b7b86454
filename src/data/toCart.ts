/** The second button of a notice that something is in the cart. */
export const toCart = { label: 'Перейти в корзину', page: '/cart' }
