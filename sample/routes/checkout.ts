/*
 * Leads an order from the cart to placed orders, with the quote as the state that the steps share.
 * set-products comes first, as it makes the quote that the later requests name by id. Estimates
 * tell the ways and hours of delivery, shipping-information stores the chosen address, and the
 * slot, payment method and coupon are kept beside it until place-order reads the quote. A request
 * for hours also leaves its city on the quote, and a slot chosen later is checked against that
 * city.
 */
import type { CartItemData } from '@/data/records/cart'
import type {
  CourierAddressPayload,
  OrderPlaceData,
  PickupAddressPayload,
  PickupPoint,
  ShippingEstimateReply,
  ShippingTimeChoice,
} from '@/data/records/checkout'
import type { CustomerAddress } from '@/data/records/customer'
import { type Answers, type Call, Refusal } from '../answers'
import { buyerOf, calculateLines, limitError } from '../cart/calculateCart'
import { priceOfAll } from '../cart/calculateTotals'
import { cartOf } from '../cart/carts'
import { withCoupon } from '../cart/coupons'
import { isOffered, methodsFor, paymentMethods } from '../checkout/deliveryTerms'
import { findPoint, handOvers, pickupPointsOf } from '../checkout/pickupPoints'
import {
  addQuote,
  changeQuote,
  currentCity,
  type Delivery,
  orderedLines,
  priceQuote,
  type Quote,
  quoteOf,
  quoteOfShipment,
  shipmentsOf,
  toChosenCart,
  totalsOf,
} from '../checkout/quotes'
import { customerOf } from '../customers/customerOf'
import { lastDelivery } from '../orders/orders'
import { placeOrders } from '../orders/placeOrders'
import { toCreatedOrder } from '../orders/toOrder'

const base = '/api/ext/bx-checkout'

function findAddress(call: Call, id: number | string) {
  // Looks only among the customer's own addresses. Ids are compared as strings, because they may
  // come as numbers or as text; 71 and "71" are the same address.
  const address = customerOf(call).record.addresses?.find(address => String(address.id) === String(id))
  if (!address) throw new Refusal('Этого адреса больше нет. Выберите другой')
  return address
}

/** For an address from the address search, the city is in its details. */
function cityOf({ city, custom_attributes = [] }: CustomerAddress) {
  const details = custom_attributes.find(({ attribute_code }) => attribute_code === 'dadata_details')?.value
  // The details may be JSON text or an object already. Blank text is replaced by "{}", as
  // JSON.parse throws on it.
  const known = typeof details === 'string' ? JSON.parse(details || '{}') : (details ?? {})
  // Falls back from the address's own city to the details' city, then to a settlement, then to a
  // region, so a village outside any city still gets a place name.
  return city || known.city || known.settlement || known.region
}

/** Ways of delivery for the whole order, even if the chosen point has only a part of it. */
function estimate(call: Call, quote: Quote, city: string, point?: PickupPoint) {
  // A copy without the delivery: prices and shipments then cover all lines, whatever point was
  // chosen before. The quote itself stays as it is.
  const whole = { ...quote, delivery: undefined }
  const question = {
    now: call.shop.now(),
    city,
    sum: priceOfAll(priceQuote(call, whole)),
    withSlots: call.headers['x-get-intervals'] === '1',
  }
  const shipments = shipmentsOf(call, whole)
  // Finds the quote's lines for a shipment's items, since `handOvers` takes lines and a shipment
  // holds items.
  const linesOf = (items: CartItemData[]) => quote.lines.filter(({ id }) => items.some(({ item_id }) => item_id === id))
  // Written to the quote, not to the copy, so that `keepSlot` later checks the time against the
  // city whose hours were shown. An estimate without hours leaves the earlier city in place.
  if (question.withSlots) quote.slotCity = city
  // Child estimates are given only for two or more shipments. Each uses its own lines and extra
  // days, while the sum stays that of the whole order.
  const reply: ShippingEstimateReply = {
    parent_estimate: methodsFor({ ...question, availability: handOvers(call.shop, point, quote.lines) }),
    child_estimates:
      shipments.length > 1
        ? shipments.map(({ quote_id, items, extraDays }) => ({
            quote_id,
            estimates: methodsFor({
              ...question,
              extraDays,
              availability: handOvers(call.shop, point, linesOf(items)),
            }),
          }))
        : [],
  }
  return reply
}

/** Keeps a delivery time that is on offer for the shipment. The address may not have been sent yet. */
function keepSlot(call: Call, quote: Quote, id: number, { delivery_date, delivery_time_interval }: ShippingTimeChoice) {
  // Splits the order without its delivery, just as `estimate` does, so the shipment ids are those
  // that the customer was shown. If none matches, no extra days are counted.
  const shipment = shipmentsOf(call, { ...quote, delivery: undefined }).find(({ quote_id }) => quote_id === id)
  const slot = { delivery_date, delivery_time_interval }
  // The offer is worked out again at the current time, so hours that were shown earlier can be
  // refused by now.
  if (!isOffered(call.shop.now(), slot, quote.slotCity ?? currentCity(call), shipment?.extraDays)) {
    throw new Refusal('Это время уже занято. Выберите другое')
  }
  // Kept by shipment, so each part of a split order can have its own time; a new choice for the
  // same id replaces the old one.
  quote.slots.set(id, slot)
}

interface ShippingBody {
  addressInformation: {
    shipping_address: CourierAddressPayload | PickupAddressPayload
    shipping_method_code: string
  }
  delivery_date_time_interval?: ShippingTimeChoice
}

function readDelivery(call: Call, { addressInformation }: ShippingBody): Delivery {
  const { shipping_address: recipient, shipping_method_code: methodCode } = addressInformation
  // The presence of this key alone tells the two kinds of address apart. A courier's city comes
  // from the saved address, a pickup's from the point.
  if ('customerAddressId' in recipient) {
    const address = findAddress(call, recipient.customerAddressId)
    return { kind: 'courier', methodCode, city: cityOf(address), recipient, addressId: address.id }
  }
  const point = findPoint(recipient)
  const availabilityType = recipient.extension_attributes?.selected_availability_type
  return { kind: 'pickup', methodCode, city: point.city, recipient, point, availabilityType }
}

export const checkout: Answers = {
  [`POST ${base}/set-products`]: (
    call: Call<{ coupon_code: string; items_info: { item_id: number; qty: number }[] }>,
  ) => {
    const { shop, body } = call
    const { id: customerId, record: customer } = customerOf(call)
    const cart = cartOf(call)
    // The body only selects lines: ids that are not in the cart are ignored, and the quantities
    // are those of the cart.
    const lines = cart.lines.filter(({ id }) => body.items_info.some(({ item_id }) => Number(item_id) === id))
    if (!lines.length) throw new Refusal('Выберите товары для заказа')
    const items = calculateLines(lines, buyerOf(call, customer))
    // A warning stops the checkout just as an error does, and the first such line gives the
    // message.
    const problem = items.find(({ error, warning }) => error || warning)
    if (problem) throw new Refusal(`${problem.name}: ${problem.error || problem.warning}`)
    // The limit is checked on the lines after the coupon, so a discount can change the outcome.
    const limit = limitError(withCoupon(items, body.coupon_code))
    if (limit) throw new Refusal(limit)

    // The last delivery only prefills the form. A customer without one gets null as the method and
    // no keys for point or address.
    const last = lastDelivery(shop, customerId)
    return {
      ...toChosenCart(call, addQuote(call, cart, lines, body.coupon_code)),
      last_shipping_method: last ? { courier: 'delivery', pickup: 'pickup' }[last.kind] : null,
      ...(last?.point && { pickup_point_id: last.point.source_code, city_of_default_pickup_point: last.city }),
      ...(last?.addressId && { customer_last_address_id: last.addressId }),
    }
  },

  'GET /api/ext/bx-user/get/monocart/:id/split-cart': call => toChosenCart(call, quoteOf(call, call.params.id)),

  [`POST ${base}/estimate-shipping-methods`]: (
    call: Call<{ cartId: number; address: { city: string } | PickupAddressPayload }>,
  ) => {
    const { cartId, address } = call.body
    const quote = quoteOf(call, cartId)
    // An address without custom attributes names just a city; one with them stands for a pickup
    // point, which supplies the city and narrows the availability.
    if (!('custom_attributes' in address)) return estimate(call, quote, address.city)
    const point = findPoint(address)
    return estimate(call, quote, point.city, point)
  },
  [`POST ${base}/estimate-shipping-methods-by-address-id`]: (call: Call<{ cartId: number; addressId: number }>) => {
    const quote = quoteOf(call, call.body.cartId)
    return estimate(call, quote, cityOf(findAddress(call, call.body.addressId)))
  },

  [`POST ${base}/pickup-points-info`]: (call: Call<{ cartId: number; city: string }>) => {
    // The list depends on the city alone; the quote is looked up just for the checks that
    // `quoteOf` makes.
    quoteOf(call, call.body.cartId)
    const stocks = pickupPointsOf(call.body.city)
    return { stocks, ...(!stocks.length && { error_message: 'В этом городе нет пунктов выдачи' }) }
  },

  [`POST ${base}/shipping-information/:id`]: (call: Call<ShippingBody>) => {
    const quote = quoteOf(call, call.params.id)
    const delivery = readDelivery(call, call.body)
    // Tried on a copy first: a point that has none of the products is refused while the quote
    // still holds its former delivery.
    if (!orderedLines(call, { ...quote, delivery }).length) {
      throw new Refusal('В этом магазине нет ваших товаров. Выберите другой пункт')
    }
    // The city for slots moves with the address, so the time sent along below is checked against
    // the new address and not against an earlier estimate.
    changeQuote(call, quote, { delivery, slotCity: delivery.city })
    const slot = call.body.delivery_date_time_interval
    if (slot) keepSlot(call, quote, quote.id, slot)
    const payment_methods = paymentMethods(delivery.city, priceOfAll(priceQuote(call, quote)))
    // A method chosen earlier may not be offered for the new city or sum; it is then cleared and
    // the customer has to choose again.
    if (!payment_methods.some(({ code }) => code === quote.paymentMethod)) quote.paymentMethod = undefined
    return {
      payment_methods,
      ...(!payment_methods.length && { payment_error: 'Заказ на такую сумму сюда не доставляется' }),
    }
  },

  [`POST ${base}/delivery-date-time`]: (call: Call<ShippingTimeChoice & { cartId: number }>) => {
    const { cartId, ...slot } = call.body
    // `cartId` may name one shipment of a split order. The slot goes into the quote that owns the
    // shipment, under the shipment's own id.
    keepSlot(call, quoteOfShipment(call, cartId), Number(cartId), slot)
    return true
  },

  [`GET ${base}/totals/:id`]: call => totalsOf(call, quoteOf(call, call.params.id)),

  [`POST ${base}/selected-payment-method/:id`]: (call: Call<{ method: string }>) => {
    const quote = quoteOf(call, call.params.id)
    quote.paymentMethod = call.body.method
    return { totals: totalsOf(call, quote) }
  },

  /** One order comes alone, several as a list. */
  [`POST ${base}/place-order/:id`]: (call: Call<OrderPlaceData>) => {
    const placed = placeOrders(call, quoteOf(call, call.params.id), call.body.payment_method.method)
    const orders = placed.map(order => toCreatedOrder(call, order))
    return orders.length > 1 ? orders : orders[0]
  },

  'POST /api/ext/bx-basket/apply-coupon': (call: Call<{ quoteId: number; code: string }>) => {
    const quote = quoteOf(call, call.body.quoteId)
    // Run for its checks, the result is dropped: if it throws, the next line is not reached and
    // the old coupon stays. Pricing without the present coupon keeps the two from adding up.
    withCoupon(priceQuote(call, { ...quote, coupon: '' }), call.body.code)
    changeQuote(call, quote, { coupon: call.body.code })
    return true
  },
  'DELETE /api/ext/bx-basket/remove-coupon/:id': call => {
    changeQuote(call, quoteOf(call, call.params.id), { coupon: '' })
    return true
  },
}
