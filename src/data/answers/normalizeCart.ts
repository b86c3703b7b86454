/*
 * Brings a cart and its lines into one form, whichever names and types the answer has used. The
 * cart passes each line through `normalizeCartLine`, which the chosen cart of the checkout uses as
 * well, so a change to it reaches both. A field's function gets the field's value and then the
 * whole sent record, which lets it fall back on another name.
 */
import type { CartData, CartItemData } from '../records/cart'
import { flagOf } from './flagOf'
import { listOf, listWith } from './listOf'
import { normalizer } from './normalizer'
import { normalizeStocks } from './normalizeStocks'
import { normalizeDiscount, normalizeTotals } from './normalizeTotals'
import { numberIfAny, numberOf, priceOf } from './numberOf'
import { plainText } from './plainText'

/** A line of a cart, of a shipment or of a cart that is being ordered. */
export const normalizeCartLine = normalizer<CartItemData>({
  item_id: numberOf,
  product_id: numberOf,
  name: plainText,
  qty: numberOf,
  parent_quote_item_qty: numberIfAny,
  // With `||`, an empty text counts as missing too, and the next name is tried.
  idmfc: (idmfc, sent) => String(idmfc || sent.product_idfmc || sent.idfmc || ''),
  size: (size, sent) => String(sent.product_size_text || size || ''),
  color: (color, sent) => plainText(color || sent.pexo_color),
  regular_price: numberOf,
  special_price: price => numberIfAny(price) ?? null,
  price_per_unit: numberOf,
  row_total_original: priceOf,
  row_total_with_discount: priceOf,
  // `??` lets a corrected total of 0 stand, where `||` would put the sum with discount in its
  // place.
  row_correct_total: (total, sent) => priceOf(numberIfAny(total) ?? sent.row_total_with_discount),
  discount_info: listWith(normalizeDiscount),
  available_stocks: normalizeStocks,
  errors: listOf,
})

export const normalizeCart = normalizer<CartData>({
  quote_id: numberOf,
  id: numberIfAny,
  items: listWith(normalizeCartLine),
  items_qty: numberOf,
  min_amount: numberOf,
  max_amount: numberOf,
  qty_limit: numberOf,
  cart_messages: listOf,
  // The first list with entries wins and the two are never joined. If both are empty, `[]` is
  // left.
  global_messages: (messages, sent) =>
    [messages, sent.cart_global_messages].map(listOf).find(list => list.length) ?? [],
  checkout_messages: listOf,
  errors: listOf,
  // Missing totals stay missing and don't become an object of defaults.
  totals: totals => totals && normalizeTotals(totals),
  can_process_to_checkout: flagOf,
  is_enabled_quote_recommendation_block: flagOf,
})
