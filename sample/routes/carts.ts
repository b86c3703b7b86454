/*
 * Handles the cart's requests: changing its lines, trying out a coupon and suggesting other
 * products. Most handlers find the cart from the call, change its lines and answer with a cart
 * calculated afresh, in full or in short form. Refusals thrown on the way, by the helpers here or
 * by those of the cart, end a request, except when several products are added at once.
 */
import type { AddItemsReply, CartItemRequest, CartRecommendationReply, ShortCartInfo } from '@/data/records/cart'
import { type Answers, type Call, Refusal } from '../answers'
import { productInCity } from '../assortment/findProducts'
import { buyerOf, calculateCart } from '../cart/calculateCart'
import { discountsOf, priceOfAll, sumOf } from '../cart/calculateTotals'
import { addToCart, type Cart, cartOf, checkQty, createCart } from '../cart/carts'
import { withCoupon } from '../cart/coupons'
import { findSize, getStockedProducts } from '../cart/stock'
import { customerOrGuest } from '../customers/customerOf'

/**
 * Handlers that have already found the cart pass it in; otherwise it is looked up from the call.
 */
const fullCart = (call: Call, cart = cartOf(call)) => calculateCart(cart, buyerOf(call, customerOrGuest(call)?.record))

/**
 * Goes through the full calculation, so its count agrees with that of the full cart.
 */
function shortCart(call: Call, cart = cartOf(call)): ShortCartInfo {
  const { items, items_qty } = fullCart(call, cart)
  return { items: items.map(({ product_id }) => ({ product_id })), qty: Number(items_qty) }
}

function findLine(cart: Cart, id: number | string) {
  // The id is a number in a request's body but text in a path, so it is converted before
  // comparing.
  const line = cart.lines.find(line => line.id === Number(id))
  if (!line) throw new Refusal(`The ${cart.id} Cart doesn't contain the ${id} item.`, 404)
  return line
}

export const carts: Answers = {
  'POST /api/cart/create': call => createCart(call.shop, customerOrGuest(call)?.id).token,

  /** Only the cart's own page shows the message about several orders. */
  'GET /api/ext/bx-basket/items': call =>
    call.headers['x-no-split'] ? { ...fullCart(call), global_messages: [] } : fullCart(call),
  'GET /api/ext/bx-basket/get-short-cart-info': call => shortCart(call),

  'POST /api/cart/add-item': (call: Call<{ cartItem: CartItemRequest }>) => {
    // The cart is looked up once, and the same object is changed and then calculated.
    const cart = cartOf(call)
    const { product_id, qty } = call.body.cartItem
    addToCart(call.shop, cart, product_id, qty)
    return shortCart(call, cart)
  },

  /** Adds the others even if some products can't be had. */
  'POST /api/cart/add-items': (call: Call<{ cartItems: CartItemRequest[] }>): AddItemsReply => {
    const cart = cartOf(call)
    // Added products give an empty list and refused ones a single entry, so flatMap leaves just
    // the failures, in the order of the request.
    const failed_items = call.body.cartItems.flatMap(({ product_id, qty, simple_sku }) => {
      try {
        addToCart(call.shop, cart, product_id, qty)
        return []
      } catch (refusal) {
        // Other errors are faults of the program and must not look to the customer like a product
        // that can't be had.
        if (!(refusal instanceof Refusal)) throw refusal
        return [{ simple_sku, error_text: refusal.message }]
      }
    })
    // Calculated after the loop, so it shows whatever could be added, even if that is nothing.
    return { ...shortCart(call, cart), failed_items }
  },

  'POST /api/ext/bx-basket/items-qty': (call: Call<{ cartItem: { item_id: number; qty: number } }>) => {
    const cart = cartOf(call)
    const { item_id, qty } = call.body.cartItem
    const line = findLine(cart, item_id)
    // Comes before the assignment, so that a refused quantity leaves the line as it was.
    checkQty(call.shop, line.productId, qty)
    line.qty = qty
    return fullCart(call, cart)
  },

  /** Computes the chosen lines with a coupon; the cart stays as it is. */
  'POST /api/ext/bx-basket/aply-coupon-for-selected-products': (
    call: Call<{ coupon_code: string; items_info: { item_id: number }[] }>,
  ) => {
    const { coupon_code, items_info } = call.body
    // Picks from the calculated lines, not from those stored in the cart, since the coupon needs
    // their prices.
    const chosen = fullCart(call).items.filter(line => items_info.some(({ item_id }) => item_id === line.item_id))
    const lines = withCoupon(chosen, coupon_code)
    const before = sumOf(lines.map(line => line.row_total_original))
    // The discount below is the total minus the original sum, so it is negative: 5000 reduced to
    // 4000 gives -1000.
    const total = priceOfAll(lines)
    const info = discountsOf(lines)
    return {
      total_segments: [
        { code: 'original_subtotal', title: 'Стоимость товаров', value: before },
        { code: 'discount', title: 'Скидка', value: total - before, extension_attributes: { info } },
        { code: 'grand_total', title: 'Итог', value: total },
      ],
      items: lines.map(({ product_id, discount_info, row_total_with_discount }) => ({
        product_id,
        discount_info,
        row_total_with_discount,
      })),
    }
  },

  /** Products that go with those in the cart. */
  'GET /api/cart/recommendation/:id': (call): CartRecommendationReply => {
    const inCart = cartOf(call).lines.map(({ productId }) => findSize(call.shop, productId).product.record)
    // A set, because several products in the cart may name the same related one.
    const related = new Set(inCart.flatMap(({ related_products_idmfc = [] }) => related_products_idmfc))
    // Products in the cart can be related to each other. With A and B in the cart and A naming B
    // and C, only C is left. This comes before the cut to 12, so that they take no places in the
    // list.
    for (const { product_idfmc } of inCart) related.delete(product_idfmc)
    return { idmfc_list: [...related].slice(0, 12), block_title: 'С этим носят' }
  },
  'POST /es/recommendation-products': ({ shop, body }: Call<{ idfmcList: string[]; cityId: number }>) =>
    getStockedProducts(shop)
      .filter(({ record }) => body.idfmcList.includes(record.product_idfmc))
      .map(product => productInCity(product, Number(body.cityId)))
      .filter(({ isAvailableOnlinePurchase }) => isAvailableOnlinePurchase),

  /** Products of the same category in the same size, by the code of the product that they can replace. */
  'POST /elastic/product/load-replacement-products-for-order': ({
    shop,
    body,
    cityId,
  }: Call<{ productIdfmcWithSizeLabelMapping: Record<string, string> }>) => {
    const all = getStockedProducts(shop)
    return Object.fromEntries(
      Object.entries(body.productIdfmcWithSizeLabelMapping).map(([code, label]) => {
        // The last category in a product's list decides what counts as the same kind.
        const kind = all.find(({ record }) => record.product_idfmc === code)?.categories.at(-1)
        // Leaves out the product itself and asks for the very same size label in the warehouse;
        // stock in shops doesn't count.
        const similar = all.filter(
          ({ record, categories, sizes }) =>
            record.product_idfmc !== code &&
            categories.at(-1) === kind &&
            sizes.some(size => size.label === label && size.inWarehouse),
        )
        // Cuts the list first, so that at most 12 products for each code are prepared for the
        // city.
        return [code, similar.slice(0, 12).map(product => productInCity(product, cityId))]
      }),
    )
  },

  'DELETE /api/ext/bx-basket/items/:id': call => {
    const cart = cartOf(call)
    // findLine throws if the line isn't there, so indexOf can't give -1 here. With -1, splice
    // would remove the last line instead.
    cart.lines.splice(cart.lines.indexOf(findLine(cart, call.params.id)), 1)
    return fullCart(call, cart)
  },

  'GET /api/cart/clear/:token?': call => {
    // Empties the cart but keeps it, so its token goes on working. Without a token nothing is
    // cleared, and the answer is the same.
    if (call.params.token) cartOf(call, call.params.token).lines = []
    return true
  },
}
