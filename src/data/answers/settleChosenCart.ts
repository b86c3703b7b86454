import type { ChildQuote, ChosenCart, SetProductsResult } from '../records/checkout'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { settleCartLine } from './settleCart'
import { settler } from './settler'

const settleShipments = listWith(
  settler<ChildQuote>({ quote_id: numberOf, items: listWith(settleCartLine), grand_total: numberOf }),
)

/** The lines that are being ordered, divided into shipments. */
export const settleChosenCart = settler<Omit<ChosenCart, 'orders' | 'checkoutWarningMessages'>>({
  quote_id: numberOf,
  items: listWith(settleCartLine),
  items_qty: numberOf,
  child_quotes: settleShipments,
  checkout_messages: ifSent(listOf),
})

/** The answer to a choice of lines: often only the quote's number, and where the last order went. */
export const settleSetProducts = settler<SetProductsResult>({
  quote_id: numberOf,
  items: ifSent(listWith(settleCartLine)),
  items_qty: numberIfAny,
  child_quotes: ifSent(settleShipments),
  checkout_messages: ifSent(listOf),
  last_shipping_method: method => String(method ?? ''),
  pickup_point_id: id => id && String(id),
  customer_last_address_id: numberIfAny,
})
