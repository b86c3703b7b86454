/** Services outside the shop. Without an address nothing is asked of them. */
export const outsideServices = {
  /** Origin of the counter of additions to the cart and of orders, and the shop's number there. */
  adriverCounter: import.meta.env.VITE_ADRIVER_COUNTER || '',
  adriverSiteId: import.meta.env.VITE_ADRIVER_SITE_ID || '',
}
