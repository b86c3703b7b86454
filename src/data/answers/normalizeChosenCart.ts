import type { ChildQuote, ChosenCart, SetProductsResult } from '../records/checkout'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { normalizeCartLine } from './normalizeCart'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'

const normalizeShipments = listWith(
  normalizer<ChildQuote>({ quote_id: numberOf, items: listWith(normalizeCartLine), grand_total: numberOf }),
)

/** The lines that are being ordered, divided into shipments. */
export const normalizeChosenCart = normalizer<Omit<ChosenCart, 'orders' | 'checkoutWarningMessages'>>({
  quote_id: numberOf,
  items: listWith(normalizeCartLine),
  items_qty: numberOf,
  child_quotes: normalizeShipments,
  checkout_messages: ifSent(listOf),
})

/** The answer to a choice of lines: often only the quote's number, and where the last order went. */
export const normalizeSetProducts = normalizer<SetProductsResult>({
  quote_id: numberOf,
  items: ifSent(listWith(normalizeCartLine)),
  items_qty: numberIfAny,
  child_quotes: ifSent(normalizeShipments),
  checkout_messages: ifSent(listOf),
  last_shipping_method: method => String(method ?? ''),
  pickup_point_id: id => id && String(id),
  customer_last_address_id: numberIfAny,
})
