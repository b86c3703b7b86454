import type { CartData, CartItemData } from '@/data/records/cart'
import type { ChosenCart, PickupPoint, ShippingAddressPayload, ShippingTimeChoice } from '@/data/records/checkout'
import { type Call, Refusal } from '../answers'
import { cityById } from '../assortment/cities'
import { buyerOf, calculateCart, calculateLines, outdatedText } from '../cart/calculateCart'
import { calculateTotals, countPieces, priceOfAll } from '../cart/calculateTotals'
import { type Cart, type CartLine, findCart } from '../cart/carts'
import { couponProblem, withBonuses, withCoupon } from '../cart/coupons'
import { findSize } from '../cart/stock'
import { customerOf } from '../customers/customerOf'
import { bonusAccountOf } from '../orders/bonusAccount'
import { type DeliveryKind, deliveryPrice } from './deliveryTerms'
import { handOvers } from './pickupPoints'

/** Where and how an order is delivered. */
export interface Delivery {
  kind: DeliveryKind
  methodCode: string
  /** The city's title. */
  city: string
  recipient: ShippingAddressPayload
  /** Either this or `point` is given. */
  addressId?: number | string
  point?: PickupPoint
  /** The code of one of the ways in which the point can hand it over: see `handOvers`. */
  availabilityType?: string
}

/** A checkout: lines of the cart that are to become an order. */
export interface Quote {
  id: number
  customerId: number
  cart: Cart
  lines: CartLine[]
  coupon: string
  /** Bonus roubles that pay a part of the price. */
  bonuses?: number
  /** If the lines come from several warehouses, the id of a quote for each of them. */
  shipmentIds: number[]
  /** Delivery times by the id of the shipment's quote. */
  slots: Map<number, ShippingTimeChoice>
  /** The city for which a courier's days were last asked for. */
  slotCity?: string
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
  const warehouses = warehousesOf(priceQuote(call, quote))
  if (warehouses.length > 1) quote.shipmentIds = warehouses.map(() => shop.newId())
  shop.keep(newQuotes).set(quote.id, quote)
  return quote
}

/** The customer's own quote. Refuses if its lines have changed in the cart or are sold out. */
export function quoteOf(call: Call, id: number | string) {
  const quote = call.shop.keep(newQuotes).get(Number(id))
  if (!quote || quote.customerId !== customerOf(call).id) throw new Refusal(`Нет такого заказа: ${id}`, 404)
  const isSame = ({ id, qty, productId }: CartLine) =>
    quote.cart.lines.some(line => line.id === id && line.qty === qty) &&
    findSize(call.shop, productId).size.inWarehouse >= qty
  if (quote.isOrdered || !findCart(call.shop, quote.cart.token) || !quote.lines.every(isSame)) {
    throw new Refusal(outdatedText)
  }
  // Another order may have spent them, or they have lapsed.
  if (quote.bonuses && quote.bonuses > bonusAccountOf(call.shop, quote.customerId).balance) quote.bonuses = 0
  return quote
}

/** The quote that a shipment belongs to: delivery times are chosen for each shipment. */
export function quoteOfShipment(call: Call, id: number | string) {
  const parent = [...call.shop.keep(newQuotes).values()].find(({ shipmentIds }) => shipmentIds.includes(Number(id)))
  return quoteOf(call, parent?.id ?? id)
}

/** The lines with the pieces that the chosen point hands over: a shop of ours may have fewer, or none. */
function handedOver({ shop }: Call, { lines, delivery }: Quote): CartLine[] {
  if (!delivery?.point) return lines
  const variants = handOvers(shop, delivery.point, lines)
  const { items } = variants.find(({ code }) => code === delivery.availabilityType) ?? variants[0]
  return lines.map(line => ({ ...line, qty: items.find(({ item_id }) => item_id === line.id)?.qty_available ?? 0 }))
}

/** What the order will hold. The rest stays in the cart. */
export const orderedLines = (call: Call, quote: Quote) => handedOver(call, quote).filter(({ qty }) => qty)
export const priceQuote = (call: Call, quote: Quote) => priceLines(call, quote, orderedLines(call, quote))

function priceLines(call: Call, { coupon }: Quote, lines: CartLine[]) {
  return withCoupon(calculateLines(lines, buyerOf(call, customerOf(call).record)), coupon)
}

/**
 * Changes a quote. If this changes the price, the customer gets the bonuses back. The coupon goes if it no longer fits,
 * as when the chosen shop has only some of the lines.
 */
export function changeQuote(call: Call, quote: Quote, change: Partial<Quote>) {
  const price = priceOfAll(priceQuote(call, quote))
  Object.assign(quote, change)
  if (quote.coupon && couponProblem(priceQuote(call, { ...quote, coupon: '' }), quote.coupon)) quote.coupon = ''
  if (priceOfAll(priceQuote(call, quote)) !== price) quote.bonuses = 0
}

const warehouseCode = (line: CartItemData) => line.available_stocks[0]?.source_code
const warehousesOf = (items: CartItemData[]) => [...new Set(items.map(warehouseCode))]

export interface Shipment {
  quote_id: number
  items: CartItemData[]
  grand_total: number
  shipping: number
  /** Days that its warehouse needs longer than the first one. */
  extraDays: number
}

/** The shipments of a quote, one from each warehouse. Delivery is paid with the first. */
export function shipmentsOf(call: Call, quote: Quote): Shipment[] {
  const items = priceQuote(call, quote)
  const paidLines = withBonuses(items, quote.bonuses)
  // Counted without the chosen shop: a shipment keeps its quote even if the shop lacks everything of another one.
  const warehouses = warehousesOf(priceQuote(call, { ...quote, delivery: undefined }))
  return warehousesOf(items).map((code, index) => {
    const group = paidLines.filter(line => warehouseCode(line) === code)
    const place = warehouses.indexOf(code)
    const shipping = index ? 0 : (shippingPrice(quote, items) ?? 0)
    return {
      quote_id: quote.shipmentIds[place] ?? quote.id,
      items: group,
      grand_total: priceOfAll(group) + shipping,
      shipping,
      extraDays: place,
    }
  })
}

const shippingPrice = ({ delivery, paymentMethod }: Quote, items: CartItemData[]) =>
  delivery && deliveryPrice(delivery.city, delivery.kind, priceOfAll(items), paymentMethod)

export function totalsOf(call: Call, quote: Quote) {
  const items = priceQuote(call, quote)
  const { coupon, bonuses } = quote
  return {
    ...calculateTotals(withBonuses(items, bonuses), { coupon, shipping: shippingPrice(quote, items) }),
    ...(bonuses && { extension_attributes: { used_bonuses: bonuses, max_used_bonuses: bonuses, global_messages: [] } }),
  }
}

/**
 * The quote as the checkout shows it, with its shipments when there are several. What the chosen shop lacks stays in
 * the list, for the customer to see, but isn't counted, and has no part of a coupon.
 */
export function toChosenCart(call: Call, quote: Quote): ChosenCart & CartData {
  const lines = handedOver(call, quote).map((line, index) => (line.qty ? line : quote.lines[index]))
  const ordered = priceQuote(call, quote)
  const items = priceLines(call, { ...quote, coupon: '' }, lines).map(
    line => ordered.find(({ item_id }) => item_id === line.item_id) ?? line,
  )
  const warehouses = warehousesOf(items)
  const shipments = shipmentsOf(call, quote)
  return {
    ...calculateCart({ ...quote.cart, id: quote.id, lines: quote.lines }, buyerOf(call)),
    items,
    items_qty: countPieces(ordered),
    totals: totalsOf(call, quote),
    child_quotes: quote.shipmentIds.map((quote_id, place) => ({
      quote_id,
      items: items.filter(line => warehouseCode(line) === warehouses[place]),
      grand_total: shipments.find(shipment => shipment.quote_id === quote_id)?.grand_total ?? 0,
    })),
  }
}

/** Where the order goes while no place is chosen. */
export const currentCity = ({ cityId }: Call) => cityById(cityId).title
