/** The customer is then told that the cart is empty, so nobody else needs to show this failure. */
export const isCartGone = (message = '') => message.includes('Нет такого объекта с quoteId = ')
