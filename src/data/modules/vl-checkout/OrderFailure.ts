/**
 * What is known of an order that failed:
 * - "refused": there is none, and it can be sent again;
 * - "missing": no answer came, and it isn't among the customer's orders yet;
 * - "unknown": no answer came, and the storefront doesn't say either whether there is such an order;
 * - "unpayable": it was made, but can't be paid.
 */
export type Outcome = 'refused' | 'missing' | 'unknown' | 'unpayable'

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

export const missingOrderText =
  'Магазин ещё не подтвердил заказ. Если он не появится в «Моих заказах», оформите его ещё раз'
