/**
 * What is known of an order that failed:
 * - "refused": there is none, the storefront or the app itself said why;
 * - "unknown": no answer came, or none that makes sense. The order may exist: look for it before it is sent again;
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
