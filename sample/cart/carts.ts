import { randomUUID } from 'node:crypto'
import { type Call, Refusal } from '../answers'
import { customerOrGuest } from '../customers/customerOf'
import type { Shop } from '../Shop'
import { findSize } from './stock'

export interface CartLine {
  id: number
  /** The id of the size. */
  productId: number
  qty: number
}

export interface Cart {
  id: number
  /** The cart's id for a customer, a random text for a guest. */
  token: string
  customerId?: number
  lines: CartLine[]
}
const newCarts = () => new Map<string, Cart>()

/** The customer's own cart, made at first use, or a new one for a guest. */
export function createCart(shop: Shop, customerId?: number) {
  const carts = shop.keep(newCarts)
  const own = customerId && [...carts.values()].find(cart => cart.customerId === customerId)
  if (own) return own
  const id = shop.newId()
  const cart: Cart = { id, token: customerId ? String(id) : `guest-${randomUUID()}`, customerId, lines: [] }
  carts.set(cart.token, cart)
  return cart
}

/** The cart that the call names; nobody gets to see another customer's. */
export function cartOf(call: Call, token = call.headers['x-cart-id'] ?? '') {
  const cart = call.shop.keep(newCarts).get(token)
  const isForeign = cart?.customerId && cart.customerId !== customerOrGuest(call)?.id
  if (!cart || isForeign) throw new Refusal(`Нет такого объекта с quoteId = ${token}`, 404)
  return cart
}

export const findCart = (shop: Shop, token: string) => shop.keep(newCarts).get(token)

export const dropCarts = (shop: Shop) => shop.keep(newCarts).clear()

/** At a sign-in, what the guest had collected moves into the customer's cart. */
export function takeOverCart(shop: Shop, guestToken: string | undefined, customerId: number) {
  const carts = shop.keep(newCarts)
  const guests = carts.get(guestToken ?? '')
  if (!guests || guests.customerId) return
  const own = createCart(shop, customerId)
  for (const line of guests.lines) {
    const same = own.lines.find(({ productId }) => productId === line.productId)
    if (same) same.qty += line.qty
    else own.lines.push(line)
  }
  carts.delete(guests.token)
}

/** Puts pieces of a size into the cart. Refuses if there aren't that many. */
export function addToCart(shop: Shop, cart: Cart, productId: number, qty: number) {
  const line = cart.lines.find(line => line.productId === productId)
  const wanted = (line?.qty ?? 0) + qty
  checkQty(shop, productId, wanted)
  if (line) line.qty = wanted
  else cart.lines.push({ id: shop.newId(), productId, qty })
}

export function checkQty(shop: Shop, productId: number, qty: number) {
  if (!Number.isInteger(qty) || qty < 1) throw new Refusal('Укажите количество')
  const left = findSize(shop, productId).size.inWarehouse
  if (!left) throw new Refusal('Этого размера больше нет в наличии')
  if (left < qty) throw new Refusal(`Больше нет в наличии: осталось только ${left} шт.`)
}
