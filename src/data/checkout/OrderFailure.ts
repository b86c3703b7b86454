/**
 * What is known of an order that failed:
 * - "refused": there is none, and it can be sent again;
 * - "unknown": no answer came, and the storefront doesn't say either whether there is such an order;
 * - "unpayable": it was made, but can't be paid.
 */
export type Outcome = 'refused' | 'unknown' | 'unpayable'

/** What `vl-checkout/placeOrder` rejects with. */
export class OrderFailure extends Error {
  constructor(
    message: string,
    readonly outcome: Outcome,
    options?: ErrorOptions,
  ) {
    super(message, options)
  }
}

export const lostOrderText = 'Связь с магазином прервалась, и заказ не оформлен. Попробуйте ещё раз'
