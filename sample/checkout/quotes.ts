import type { CartItemData } from '@/data/records/cart'
import type { ChosenCart, PickupPoint, ShippingAddressPayload, ShippingTimeChoice } from '@/data/records/checkout'
import { type Call, Refusal } from '../answers'
import { cityById } from '../assortment/cities'
import { calculateCart, calculateLines, outdatedText } from '../cart/calculateCart'
import { calculateTotals, countPieces, priceOfAll } from '../cart/calculateTotals'
import { type Cart, type CartLine, findCart } from '../cart/carts'
import { withCoupon } from '../cart/coupons'
import { findSize } from '../cart/stock'
import { customerOf } from '../customers/customerOf'
import { type DeliveryKind, deliveryPrice } from './deliveryTerms'

/** Where a checkout goes. */
export interface Delivery {
  kind: DeliveryKind
  methodCode: string
  /** Its title. */
  city: string
  recipient: ShippingAddressPayload
  /** One of them. */
  addressId?: number | string
  point?: PickupPoint
}

/** Cart lines on their way to an order. */
export interface Quote {
  id: number
  customerId: number
  cart: Cart
  lines: CartLine[]
  coupon: string
  /** A quote of its own for each warehouse, when there are several. */
  shipmentIds: number[]
  /** By the shipment's quote. */
  slots: Map<number, ShippingTimeChoice>
  delivery?: Delivery
  paymentMethod?: string
  isOrdered?: boolean
}
const newQuotes = () => new Map<number, Quote>()

export function addQuote(call: Call, cart: Cart, lines: CartLine[], coupon: string) {
  const { shop } = call
  const quote: Quote = {
    id: shop.newId(),
    customerId: customerOf(call).id,
    cart,
    lines: lines.map(line => ({ ...line })),
    coupon,
    shipmentIds: [],
    slots: new Map(),
  }
  const warehouses = groupLines(priceQuote(call, quote))
  if (warehouses.length > 1) quote.shipmentIds = warehouses.map(() => shop.newId())
  shop.keep(newQuotes).set(quote.id, quote)
  return quote
}

/** The customer's own quote. Once its lines have changed in the cart, or sold out, nothing more is done with it. */
export function quoteOf(call: Call, id: number | string) {
  const quote = call.shop.keep(newQuotes).get(Number(id))
  if (!quote || quote.customerId !== customerOf(call).id) throw new Refusal(`Нет такого заказа: ${id}`, 404)
  const isSame = ({ id, qty, productId }: CartLine) =>
    quote.cart.lines.some(line => line.id === id && line.qty === qty) &&
    findSize(call.shop, productId).size.inWarehouse >= qty
  if (quote.isOrdered || !findCart(call.shop, quote.cart.token) || !quote.lines.every(isSame)) {
    throw new Refusal(outdatedText)
  }
  return quote
}

/** A slot is chosen for a shipment, which has a quote of its own. */
export function quoteOfShipment(call: Call, id: number | string) {
  const parent = [...call.shop.keep(newQuotes).values()].find(({ shipmentIds }) => shipmentIds.includes(Number(id)))
  return quoteOf(call, parent?.id ?? id)
}

export const priceQuote = (call: Call, { lines, coupon }: Quote) => {
  const { shop, cityId } = call
  const buyer = { findSize: (id: number) => findSize(shop, id), cityId, customer: customerOf(call).record }
  return withCoupon(calculateLines(lines, buyer), coupon)
}

const warehouseCode = (line: CartItemData) => line.available_stocks[0]?.source_code
const groupLines = (items: CartItemData[]) =>
  [...new Set(items.map(warehouseCode))].map(code => items.filter(line => warehouseCode(line) === code))

export interface Shipment {
  quote_id: number
  items: CartItemData[]
  grand_total: number
  shipping: number
  /** Days that its warehouse needs more than the first one. */
  extraDays: number
}

/** What goes out together. Delivery is paid once, with the first of them. */
export function shipmentsOf(call: Call, quote: Quote): Shipment[] {
  const items = priceQuote(call, quote)
  return groupLines(items).map((group, index) => {
    const shipping = index ? 0 : (shippingPrice(quote, items) ?? 0)
    return {
      quote_id: quote.shipmentIds[index] ?? quote.id,
      items: group,
      grand_total: priceOfAll(group) + shipping,
      shipping,
      extraDays: index,
    }
  })
}

const shippingPrice = ({ delivery }: Quote, items: CartItemData[]) =>
  delivery && deliveryPrice(delivery.city, delivery.kind, priceOfAll(items))

export function totalsOf(call: Call, quote: Quote) {
  const items = priceQuote(call, quote)
  return calculateTotals(items, { coupon: quote.coupon, shipping: shippingPrice(quote, items) })
}

/** The quote as the checkout shows it, with its shipments when there are several. */
export function toChosenCart(call: Call, quote: Quote): ChosenCart {
  const { shop, cityId } = call
  const items = priceQuote(call, quote)
  const shipments = shipmentsOf(call, quote).map(({ quote_id, items, grand_total }) => ({
    quote_id,
    items,
    grand_total,
  }))
  return {
    ...calculateCart({ ...quote.cart, lines: quote.lines }, { findSize: id => findSize(shop, id), cityId }),
    id: quote.id,
    quote_id: quote.id,
    items,
    items_qty: countPieces(items),
    totals: totalsOf(call, quote),
    child_quotes: shipments.length > 1 ? shipments : [],
  }
}

/** Where the order goes while nobody has said so. */
export const currentCity = ({ cityId }: Call) => cityById(cityId).title
