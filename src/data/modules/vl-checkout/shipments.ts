import type { CartItemData } from '../../records/cart'
import type { ChildQuote, ChosenCart, OriginalProductInformation } from '../../records/checkout'
import { withPieces } from '../basket/withPieces'

/** A cart that isn't split is one shipment itself. */
export const shipmentsOf = (cart: ChosenCart): (Pick<ChildQuote, 'quote_id' | 'items'> & Partial<ChildQuote>)[] =>
  cart.child_quotes?.length ? cart.child_quotes : [cart]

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

/** The lines as they went into the checkout: a shop that was chosen since may have fewer pieces of them. */
export const originalLines = (cart: ChosenCart, original: OriginalProductInformation | null): CartItemData[] =>
  shipmentsOf(cart).flatMap(({ quote_id, items }) =>
    items.map(line => withPieces(line, original?.[quote_id]?.[line.product_id]?.qty ?? line.qty)),
  )
