/** The customer is then signed out and told why, so nobody else needs to show this failure. */
export const isSessionOver = (message = '') => message.includes('Ваша сессия устарела')
