/**
 * Gives the paths of checkout calls: plain strings where the path is fixed, and functions where
 * the quote's number is a part of it.
 */
const base = '/api/ext/bx-checkout'

/** Calls of the storefront API about a checkout, each about one quote. */
export const checkoutEndpoints = {
  setProducts: `${base}/set-products`,
  // Lies outside `base`, so a change of that prefix doesn't reach it.
  splitCart: (quote: number) => `/api/ext/bx-user/get/monocart/${quote}/split-cart`,
  estimateMethods: `${base}/estimate-shipping-methods`,
  estimateMethodsByAddress: `${base}/estimate-shipping-methods-by-address-id`,
  pickupPoints: `${base}/pickup-points-info`,
  shippingInformation: (quote: number) => `${base}/shipping-information/${quote}`,
  deliverySlot: `${base}/delivery-date-time`,
  totals: (quote: number) => `${base}/totals/${quote}`,
  paymentMethod: (quote: number) => `${base}/selected-payment-method/${quote}`,
  placeOrder: (quote: number) => `${base}/place-order/${quote}`,
}
