import type { CartItemRequest, ShortCartInfo } from '@/data/records/cart'
import { type Answers, type Call, Refusal } from '../answers'
import { type Cart, cartOf, createCart } from '../cart/carts'
import { findSize } from '../cart/stock'
import { customerOrGuest } from '../customers/customerOf'

const shortInfo = ({ lines }: Cart): ShortCartInfo => ({
  items: lines.map(({ productId }) => ({ product_id: productId })),
  qty: lines.reduce((sum, { qty }) => sum + qty, 0),
})

export const carts: Answers = {
  'POST /api/cart/create': call => createCart(call.shop, customerOrGuest(call)?.id).token,

  'GET /api/ext/bx-basket/get-short-cart-info': call => shortInfo(cartOf(call)),

  'POST /api/cart/add-item': (call: Call<{ cartItem: CartItemRequest }>) => {
    const cart = cartOf(call)
    const { product_id: productId, qty } = call.body.cartItem
    const found = findSize(call.shop, productId)
    if (!found) throw new Refusal('Такого товара нет')
    const line = cart.lines.find(line => line.productId === productId)
    if (found.size.inWarehouse < qty + (line?.qty ?? 0)) throw new Refusal('Этого размера больше нет в наличии')
    if (line) line.qty += qty
    else cart.lines.push({ id: call.shop.newId(), productId, qty })
    return shortInfo(cart)
  },
}
