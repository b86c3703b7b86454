import type { AddItemsReply, CartItemRequest, ShortCartInfo } from '@/data/records/cart'
import { type Answers, type Call, Refusal } from '../answers'
import { applyCoupon } from '../cart/applyCoupon'
import { calculateCart } from '../cart/calculateCart'
import { addToCart, type Cart, cartOf, checkQty, createCart } from '../cart/carts'
import { findSize } from '../cart/stock'
import { customerOrGuest } from '../customers/customerOf'
import type { Shop } from '../Shop'

const fullCart = (shop: Shop, cart: Cart) => calculateCart(cart, id => findSize(shop, id))

function shortCart(shop: Shop, cart: Cart): ShortCartInfo {
  const { items, items_qty } = fullCart(shop, cart)
  return { items: items.map(({ product_id }) => ({ product_id })), qty: Number(items_qty) }
}

function findLine(cart: Cart, id: number | string) {
  const line = cart.lines.find(line => line.id === Number(id))
  if (!line) throw new Refusal(`The ${cart.id} Cart doesn't contain the ${id} item.`, 404)
  return line
}

export const carts: Answers = {
  'POST /api/cart/create': call => createCart(call.shop, customerOrGuest(call)?.id).token,

  'GET /api/ext/bx-basket/items': call => fullCart(call.shop, cartOf(call)),
  'GET /api/ext/bx-basket/get-short-cart-info': call => shortCart(call.shop, cartOf(call)),

  'POST /api/cart/add-item': (call: Call<{ cartItem: CartItemRequest }>) => {
    const cart = cartOf(call)
    const { product_id, qty } = call.body.cartItem
    addToCart(call.shop, cart, product_id, qty)
    return shortCart(call.shop, cart)
  },

  /** What can't be had doesn't keep the rest out. */
  'POST /api/cart/add-items': (call: Call<{ cartItems: CartItemRequest[] }>): AddItemsReply => {
    const cart = cartOf(call)
    const failed_items = call.body.cartItems.flatMap(({ product_id, qty, simple_sku }) => {
      try {
        addToCart(call.shop, cart, product_id, qty)
        return []
      } catch (refusal) {
        if (!(refusal instanceof Refusal)) throw refusal
        return [{ simple_sku, error_text: refusal.message }]
      }
    })
    return { ...shortCart(call.shop, cart), failed_items }
  },

  'POST /api/ext/bx-basket/items-qty': (call: Call<{ cartItem: { item_id: number; qty: number } }>) => {
    const cart = cartOf(call)
    const { item_id, qty } = call.body.cartItem
    const line = findLine(cart, item_id)
    checkQty(call.shop, line.productId, qty)
    line.qty = qty
    return fullCart(call.shop, cart)
  },

  'POST /api/ext/bx-basket/aply-coupon-for-selected-products': (
    call: Call<{ coupon_code: string; items_info: { item_id: number }[] }>,
  ) => {
    const ids = call.body.items_info.map(({ item_id }) => item_id)
    return applyCoupon(fullCart(call.shop, cartOf(call)), call.body.coupon_code, ids)
  },

  'DELETE /api/ext/bx-basket/items/:id': call => {
    const cart = cartOf(call)
    cart.lines.splice(cart.lines.indexOf(findLine(cart, call.params.id)), 1)
    return fullCart(call.shop, cart)
  },

  'GET /api/cart/clear/:token?': call => {
    if (call.params.token) cartOf(call, call.params.token).lines = []
    return true
  },
}
