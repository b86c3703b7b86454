/*
 * Turns a checkout's quote into stored orders, one for each shipment. placeOrders works out the
 * shipments, checks delivery, time slots and payment method, and builds the address before it
 * changes anything. Only then does it mark the quote, take the pieces from stock and cart, and
 * pass each shipment to addOrder. Keep that order, so that a refusal leaves no half-placed order
 * behind.
 */
import type { OrderAddress } from '@/data/records/order'
import { type Call, Refusal } from '../answers'
import { priceOfAll } from '../cart/calculateTotals'
import { findSize, sell } from '../cart/stock'
import { isOffered, paymentMethods } from '../checkout/deliveryTerms'
import { type Delivery, orderedLines, priceQuote, type Quote, type Shipment, shipmentsOf } from '../checkout/quotes'
import { customerOf } from '../customers/customerOf'
import { addOrder } from './orders'

/** For an address from the address search, street and house are in its details. */
function readStreet(call: Call, { addressId, point, city }: Delivery) {
  // A pickup point's address repeats the city, which the order stores separately: "Тверь, Садовая
  // 5" in Тверь becomes "Садовая 5".
  if (point) return { street: point.address.replace(`${city}, `, '') }
  const address = customerOf(call).record.addresses?.find(({ id }) => id === addressId)
  const value = address?.custom_attributes?.find(({ attribute_code }) => attribute_code === 'dadata_details')?.value
  // The details may be JSON text or an object already. Empty text is read as no details, since
  // JSON.parse would throw on it.
  const details = (typeof value === 'string' ? JSON.parse(value || '{}') : value) as Record<string, string> | undefined
  // A place without streets gives its settlement instead; an address without details falls back to
  // its own first street line and house.
  return {
    street: details?.street_with_type || details?.settlement_with_type || address?.street?.[0],
    house: details?.house || address?.house,
  }
}

function addressFor(call: Call, delivery: Delivery): OrderAddress {
  const { recipient, city } = delivery
  // Each field falls back separately, so another recipient without a telephone gets the customer's
  // own.
  return {
    firstname: recipient.another_recipient_firstname || recipient.firstname,
    lastname: recipient.another_recipient_lastname || recipient.lastname,
    telephone: recipient.another_recipient_telephone || recipient.telephone,
    city,
    ...readStreet(call, delivery),
  }
}

function hearsBySms(recipient: Delivery['recipient']) {
  // Recipients come in two shapes that spell this list differently.
  const attributes = 'customAttributes' in recipient ? recipient.customAttributes : recipient.custom_attributes
  return attributes.some(({ attribute_code, value }) => attribute_code === 'send_sms' && value === true)
}

/** Makes an order of each shipment, once. What is ordered leaves the cart and the stock. */
export function placeOrders(call: Call, quote: Quote, method: string) {
  const { shop } = call
  const { delivery, cart, customerId } = quote
  if (!delivery) throw new Refusal('Выберите способ получения заказа')
  // The method goes into a copy, so the quote itself stays as it was if a check below refuses.
  const shipments = shipmentsOf(call, { ...quote, paymentMethod: method })
  // A delivery time that was chosen yesterday may have passed.
  const isSlotted = ({ quote_id, extraDays }: Shipment) =>
    isOffered(shop.now(), quote.slots.get(quote_id), delivery.city, extraDays)
  const isCourier = delivery.kind === 'courier'
  if (isCourier && !shipments.every(isSlotted)) throw new Refusal('Выберите день и время доставки')
  // What is offered depends on the city and on the price of the whole quote, not of one shipment.
  const offered = paymentMethods(delivery.city, priceOfAll(priceQuote(call, quote)))
  if (!offered.some(({ code }) => code === method)) throw new Refusal('Этот способ оплаты недоступен')

  const address = addressFor(call, delivery)
  quote.isOrdered = true
  for (const { id, productId, qty } of orderedLines(call, quote)) {
    sell(shop, productId, qty)
    const line = cart.lines.find(line => line.id === id)
    // Ordering 2 of 3 pieces leaves 1 in the cart; lines that reach 0 are dropped after the loop.
    if (line) line.qty -= qty
  }
  cart.lines = cart.lines.filter(({ qty }) => qty > 0)
  return shipments.map(({ quote_id, items, grand_total, shipping }) =>
    addOrder(shop, {
      customerId,
      quoteId: quote_id,
      isSplit: shipments.length > 1,
      lines: items.map(line => ({
        ...line,
        product_options: { simple_sku: findSize(shop, line.product_id).size.sku },
      })),
      shipping,
      total: grand_total,
      method,
      delivery,
      hearsBySms: hearsBySms(delivery.recipient),
      address,
      slot: isCourier ? quote.slots.get(quote_id) : undefined,
    }),
  )
}
