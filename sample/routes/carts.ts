import { randomUUID } from 'node:crypto'
import type { CartItemRequest, ShortCartInfo } from '@/data/records/cart'
import { type Answers, type Call, Refusal } from '../answers'
import { findProduct } from '../assortment/products'
import type { Shop } from '../Shop'
import { newSessions } from './customers'

interface Cart {
  lines: { product_id: number; qty: number }[]
}
/** By the cart's token. A customer's own cart is named by digits, a guest's isn't. */
export const newCarts = () => new Map<string, Cart>()

function cartOf({ shop, headers }: Call) {
  const cart = shop.keep(newCarts).get(headers['x-cart-id'] ?? '')
  if (!cart) throw new Refusal(`Нет такого объекта с quoteId = ${headers['x-cart-id']}`, 404)
  return cart
}

const shortInfo = ({ lines }: Cart): ShortCartInfo => ({
  items: lines.map(({ product_id }) => ({ product_id })),
  qty: lines.reduce((sum, { qty }) => sum + qty, 0),
})

function createCart(shop: Shop, userToken?: string) {
  const customer = userToken && shop.keep(newSessions).get(userToken)
  const token = customer ? String(70_000 + customer.id) : `guest-${randomUUID()}`
  const carts = shop.keep(newCarts)
  if (!carts.has(token)) carts.set(token, { lines: [] })
  return token
}

export const carts: Answers = {
  'POST /api/cart/create': ({ shop, query }) => createCart(shop, query.token),

  'GET /api/ext/bx-basket/get-short-cart-info': call => shortInfo(cartOf(call)),

  'POST /api/cart/add-item': (call: Call<{ cartItem: CartItemRequest }>) => {
    const cart = cartOf(call)
    const { product_id, qty } = call.body.cartItem
    const size = findProduct(product_id)?.sizes.find(({ id }) => id === product_id)
    if (!size) throw new Refusal('Такого товара нет')
    const line = cart.lines.find(line => line.product_id === product_id)
    if (size.inWarehouse < qty + (line?.qty ?? 0)) throw new Refusal('Этого размера больше нет в наличии')
    if (line) line.qty += qty
    else cart.lines.push({ product_id, qty })
    return shortInfo(cart)
  },
}
