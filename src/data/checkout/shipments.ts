/*
 * Lists the shipments of a cart and takes a snapshot of their sums and quantities. An empty
 * `child_quotes` counts as a cart that isn't split.
 */
import type { ChildQuote, ChosenCart, OriginalProductInformation } from '../records/checkout'

/** A cart that isn't split is one shipment itself. */
export const shipmentsOf = (cart: ChosenCart): Pick<ChildQuote, 'quote_id' | 'items'>[] =>
  cart.child_quotes?.length ? cart.child_quotes : [cart]

/**
 * Keyed by `quote_id`, then by `product_id`: product 7 of quote 5 is found under `[5][7]`. Within
 * one shipment, a later row with the same product replaces an earlier one.
 */
export const snapshotOf = (cart: ChosenCart): OriginalProductInformation =>
  Object.fromEntries(
    shipmentsOf(cart).map(({ quote_id, items }) => [
      quote_id,
      Object.fromEntries(
        items.map(({ product_id, row_total_with_discount, row_correct_total, qty }) => [
          product_id,
          { row_total_with_discount, row_correct_total, qty },
        ]),
      ),
    ]),
  )
