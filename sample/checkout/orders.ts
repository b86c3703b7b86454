/*
 * Turns a quote into stored orders, one for each shipment, and keeps them in a list per shop. The
 * checks of delivery, courier slots and payment come before the code here changes anything. Only
 * after them are the records built, the quote marked as ordered, and the pieces taken from the
 * stock and the cart.
 */
import type { CreatedOrder, ShippingAddressPayload } from '@/data/records/checkout'
import { type Call, Refusal } from '../answers'
import { priceOfAll } from '../cart/calculateTotals'
import { sell } from '../cart/stock'
import type { Shop } from '../Shop'
import { paymentMethods } from './deliveryTerms'
import { type Delivery, orderedLines, priceQuote, type Quote, shipmentsOf } from './quotes'

export interface StoredOrder {
  customerId: number
  record: CreatedOrder
  delivery: Delivery
  placedAt: number
}
/** The newest last. */
const newOrders = (): StoredOrder[] => []
/**
 * Hands out the kept array itself, not a copy: `placeOrders` stores orders by pushing to it, and
 * `lastDelivery` relies on that order.
 */
export const getOrders = (shop: Shop) => shop.keep(newOrders)

/** Where the customer's last order went. */
export const lastDelivery = (shop: Shop, customerId: number) =>
  getOrders(shop).findLast(order => order.customerId === customerId)?.delivery

function hearsBySms(address: ShippingAddressPayload) {
  // The address comes with either of two spellings of this field. Only a real `true` counts, not
  // the text "true".
  const attributes = 'customAttributes' in address ? address.customAttributes : address.custom_attributes
  return attributes.some(({ attribute_code, value }) => attribute_code === 'send_sms' && value === true)
}

/** Makes an order of each shipment. What is ordered leaves the cart and the stock. */
export function placeOrders(call: Call, quote: Quote, method: string) {
  const { shop } = call
  const { delivery, cart, customerId } = quote
  if (!delivery) throw new Refusal('Выберите способ получения заказа')
  const shipments = shipmentsOf(call, quote)
  // Slots are kept by shipment, so with two shipments both need an interval. Pickup orders pass
  // without one.
  const hasSlots = shipments.every(({ quote_id }) => quote.slots.get(quote_id)?.delivery_time_interval)
  if (delivery.kind === 'courier' && !hasSlots) throw new Refusal('Выберите день и время доставки')
  // The payment methods depend on the price of all the quote's lines together, not on that of each
  // shipment.
  const offered = paymentMethods(delivery.city, priceOfAll(priceQuote(call, quote)))
  if (!offered.some(({ code }) => code === method)) throw new Refusal('Этот способ оплаты недоступен')

  const orders = shipments.map(({ quote_id, items, grand_total, shipping }): CreatedOrder => {
    const id = shop.newId()
    const slot = quote.slots.get(quote_id)
    return {
      entity_id: id,
      increment_id: `VL${String(id).padStart(8, '0')}`,
      payment: { method },
      ...(method === 'rbs' && { payment_link: `/bank/${id}` }),
      items: items.map(line => ({ ...line, product_options: { simple_sku: line.sku } })),
      shipping_address: { send_sms: hearsBySms(delivery.recipient) },
      quote_id,
      shipping_method: delivery.methodCode,
      total_item_count: items.length,
      shipping_amount: shipping,
      grand_total,
      customer_delivery_date: slot?.delivery_date,
      customer_delivery_time: slot?.delivery_time_interval,
    }
  })
  quote.isOrdered = true
  // Quantities are subtracted instead of dropping the line: if 2 of 3 pieces were ordered, 1 stays
  // in the cart. The filter below removes the lines that reach 0.
  for (const { id, productId, qty } of orderedLines(call, quote)) {
    sell(shop, productId, qty)
    const line = cart.lines.find(line => line.id === id)
    if (line) line.qty -= qty
  }
  cart.lines = cart.lines.filter(({ qty }) => qty > 0)
  getOrders(shop).push(...orders.map(record => ({ customerId, record, delivery, placedAt: Date.now() })))
  return orders
}
