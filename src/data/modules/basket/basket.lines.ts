import { failureText } from '@/core/failureText'
import { normalizeCart } from '../../answers/normalizeCart'
import type { Sent } from '../../answers/normalizer'
import { normalizeShortCart } from '../../answers/normalizeShortCart'
import { getTaskClient } from '../../clients/client'
import { sentOnce } from '../../clients/sentOnce'
import { getCurrentCityId } from '../../getCurrentCityId'
import type { OutfitProduct, RelatedProduct } from '../../products/tileFields'
import type { AddItemsReply, CartData, CartItemData, CartItemRequest } from '../../records/cart'
import type { ChosenSize, Product } from '../../records/product'
import { readCartToken } from '../../storage/tokens'
import type { Store } from '../../store'
import { askCart, hasNoCart, keepShortInfo, newestCartOnly, sync } from './basket.count'
import { sumOf } from './cartTotals'
import { logBasketError } from './logBasketError'

export const updProductIdsInCart = ({ commit }: Store, ids: number[]) => commit('basket/updProductIdsInCart', ids)
export const clearProductIdsInCart = ({ commit }: Store) => commit('basket/clearProductIdsInCart')
export const setButtonsDisable = ({ commit }: Store, value: boolean) => commit('basket/setButtonsDisable', value)
/** Chooses the lines of the next order. */
export const updateMonocartInfo = ({ commit }: Store, { list }: { list: number[] }) =>
  commit('basket/setSelectedProductIds', list)

/** Keeps the server's whole cart. */
export function updateMonocart({ commit }: Store, cart: CartData) {
  commit('basket/saveItems', cart)
  commit(
    'basket/setProductCount',
    cart.items.reduce((sum, { qty }) => sum + qty, 0),
  )
  commit(
    'basket/updProductIdsInCart',
    cart.items.map(({ product_id }) => product_id),
  )
}

export async function setSettings(
  { commit, has }: Store,
  { global_messages, checkout_messages }: Pick<CartData, 'global_messages' | 'checkout_messages'>,
) {
  commit('basket/setWarningMessage', global_messages)
  // No dispatch: that would load the checkout's code.
  if (has('vl-checkout')) commit('vl-checkout/vl-checkout/SET_MESSAGES_CHECKOUT_ERROR', checkout_messages)
}

/** If a newer answer was there first, it may not know of this change yet: then the cart is loaded again. */
async function keepCart({ dispatch }: Store, cart: CartData, isNewest: () => boolean) {
  if (!isNewest()) return dispatch('basket/fetchItems', { needLoader: false })
  await dispatch('basket/setSettings', cart)
  await dispatch('basket/updateMonocart', cart)
}

/** The cart's page also shows what goes with its lines. Nobody waits for that. */
function startRecommendations({ dispatch }: Store, cart: CartData) {
  const { is_enabled_quote_recommendation_block: isEnabled, quote_id } = cart
  const quoteId = quote_id || readCartToken() || ''
  dispatch('basket/loadQuoteRecommendationProducts', { isEnabled, quoteId })
}

/** Loads the whole cart. `isOpeningCart`: the customer is still on the way to the cart's page. */
export async function fetchItems(store: Store, { needLoader = true, isFromPage = false, isOpeningCart = false } = {}) {
  const { state, commit, dispatch } = store
  try {
    await askCart(async () => {
      if (hasNoCart()) return dispatch('basket/setEmptyCart')
      if (needLoader) commit('basket/setIsLoading', true)
      await sync(store)
      const isNewest = newestCartOnly(state)
      // Only the cart's page shows how the lines are split into orders.
      const isCart = isOpeningCart || String(state.route.name).includes('cart')
      const options = isCart ? {} : { headers: { 'X-No-Split': 1 } }
      const cart = normalizeCart(await getTaskClient().get('/api/ext/bx-basket/items', options))
      if (isFromPage) startRecommendations(store, cart)
      await keepCart(store, cart, isNewest)
    })
  } catch (failure) {
    throw logBasketError(state, failure, 'Ошибка получения товаров.', 'fetchItems', { needLoader })
  } finally {
    commit('basket/setIsLoading', false)
    commit('basket/setButtonsDisable', false)
  }
}

/** What an addition needs of the product page's product: the model, and the size that was chosen. */
export type ProductToAdd = Pick<Product, 'sku'> &
  Pick<ChosenSize, 'childId' | 'childSku' | 'childProductSize' | 'source_code'>

/** The size option of every product that doesn't name its own. */
const sizeOptionId = 174

function buildRequest(
  { sku, source_code }: { sku: string; source_code?: string },
  size: { id: number; sku: string; value: number; optionId?: number },
  qty = 1,
): CartItemRequest {
  const option = { option_id: size.optionId || sizeOptionId, option_value: size.value }
  return {
    sku,
    qty,
    product_option: { extension_attributes: { configurable_item_options: [option] } },
    simple_sku: size.sku,
    product_id: size.id,
    ...(source_code && { channel_id: 2, source_code }),
  }
}

/** The lines sent last, and the list of the cart's sizes then. If that is still the same list, no answer has come since. */
const lastSent = new WeakMap<object, { text: string; idsInCart: number[] }>()

/**
 * Sends lines for the cart, each piece once: where no answer comes, the cart says what has arrived, and the rest counts as
 * refused.
 */
async function sendLines(store: Store, path: string, lines: CartItemRequest[], body: object, headers = {}) {
  const { state, dispatch } = store
  const { productIdsInCart: idsBefore, productCount: countBefore } = state.basket

  async function send(): Promise<AddItemsReply> {
    await dispatch('basket/sync')
    const isNewest = newestCartOnly(state, true)
    const reply = normalizeShortCart(await getTaskClient().post(path, body, { headers }))
    if (isNewest()) keepShortInfo(store, reply)
    else await dispatch('basket/fetchShortCartInfo').catch(() => {})
    return reply
  }
  async function findArrived(): Promise<AddItemsReply | undefined> {
    await dispatch('basket/fetchShortCartInfo')
    const { productIdsInCart: ids, productCount: qty } = state.basket
    // A size that was in the cart before has arrived if the number of all pieces has grown.
    const isGrown = qty >= countBefore + sumOf(lines.map(line => line.qty))
    const missing = lines.filter(({ product_id: id }) => !ids.includes(id) || (idsBefore.includes(id) && !isGrown))
    if (missing.length === lines.length) return undefined
    const failed_items = missing.map(({ simple_sku }) => ({ simple_sku, error_text: 'Попробуйте ещё раз' }))
    return { items: ids.map(product_id => ({ product_id })), qty, failed_items }
  }

  const text = JSON.stringify(lines)
  const last = lastSent.get(state)
  lastSent.set(state, { text, idsInCart: idsBefore })
  const arrived = last?.text === text && last.idsInCart === idsBefore && (await findArrived())
  if (arrived) return arrived
  return sentOnce(askCart(send), findArrived)
}

/** Puts a size into the cart, one piece if `qty` says nothing else. */
export async function addItem(
  store: Store,
  { product, isLoader = true, qty }: { product: ProductToAdd; isLoader?: boolean; qty?: number },
) {
  const { state, commit } = store
  const { childId, childSku, childProductSize } = product
  if (isLoader) commit('basket/setIsLoading', true)
  try {
    const cartItem = buildRequest(product, { id: childId, sku: childSku, value: childProductSize }, qty)
    const path = `/api/cart/add-item?cityId=${getCurrentCityId()}`
    await sendLines(store, path, [cartItem], { cartItem }, { 'x-use-short-cart-info': true })
  } catch (failure) {
    throw logBasketError(state, failure, 'Ошибка добавления товара в корзину', 'addItem', { product })
  } finally {
    if (isLoader) commit('basket/setIsLoading', false)
  }
}

/** Puts a whole look into the cart. The answer names what could not be added. */
export async function addItems(
  store: Store,
  {
    products,
  }: { products: { product: (OutfitProduct | RelatedProduct) & { source_code?: string }; size_id: number }[] },
): Promise<AddItemsReply> {
  const { state, commit } = store
  commit('basket/setIsLoading', true)
  try {
    const cartItems = products.map(({ product, size_id }) => {
      const size = product.configurable_children.find(({ product_size }) => product_size === size_id)
      const option = product.configurable_options.find(({ attribute_code }) => attribute_code === 'product_size')
      if (!size || !option) throw new Error(`${product.sku} has no size ${size_id}`)
      const { attribute_id: optionId } = option
      return buildRequest(product, { id: size.id, sku: product.product_idfmc, value: size_id, optionId })
    })
    return await sendLines(store, '/api/cart/add-items', cartItems, { cartItems })
  } catch (failure) {
    throw logBasketError(state, failure, 'Ошибка добавления товаров в корзину', 'addItems', { products })
  } finally {
    commit('basket/setIsLoading', false)
  }
}

interface LineChange {
  prefix: string
  tag: string
  body: object
  ask: () => Promise<Sent<CartData>>
  /** Whether the line is as it was meant to be. */
  isDone: (line: CartItemData | undefined) => boolean
}

/**
 * Changes a line, and keeps the cart that comes back. After a failure the cart is what the server says it is: when the
 * change arrived there, and only its answer didn't, nothing has failed.
 */
async function changeLine(store: Store, itemId: number, { prefix, tag, body, ask, isDone }: LineChange) {
  const { state, commit, dispatch } = store
  commit('basket/setButtonsDisable', true)
  try {
    const isNewest = newestCartOnly(state, true)
    await keepCart(store, normalizeCart(await ask()), isNewest)
  } catch (failure) {
    const error = logBasketError(state, failure, prefix, tag, body)
    const isLoaded = await dispatch('basket/fetchItems', { needLoader: false }).then(
      () => true,
      () => false,
    )
    if (!isLoaded || !isDone(state.basket.items.items.find(line => line.item_id === itemId))) throw error
  } finally {
    commit('basket/setButtonsDisable', false)
  }
  return state.basket.items
}

export async function removeItem(
  store: Store,
  { product, isFromPage = false }: { product: Pick<CartItemData, 'item_id'>; isFromPage?: boolean },
) {
  const cart = await changeLine(store, product.item_id, {
    prefix: 'Ошибка удаления из корзины',
    tag: 'removeItem',
    body: { product },
    async ask() {
      await store.dispatch('basket/sync')
      return getTaskClient().delete<Sent<CartData>>(`/api/ext/bx-basket/items/${product.item_id}`)
    },
    isDone: line => !line,
  })
  if (isFromPage) startRecommendations(store, cart)
}

export interface QuantityChange {
  qty: number
  item_id: number
  product_id: number
}

export async function changeQty(store: Store, cartItem: QuantityChange) {
  try {
    return await changeLine(store, cartItem.item_id, {
      prefix: 'Ошибка изменения количества товаров',
      tag: 'changeQty',
      body: cartItem,
      ask: () => getTaskClient().post<Sent<CartData>>('/api/ext/bx-basket/items-qty', { cartItem }),
      isDone: line => (line?.parent_quote_item_qty || line?.qty) === cartItem.qty,
    })
  } catch (failure) {
    if (!failureText(failure).includes("doesn't contain the")) throw failure
    throw new Error('Ошибка изменения кол-ва товаров. Попробуйте повторить действие позже.', { cause: failure })
  }
}

export async function clear({ state, commit, dispatch }: Store) {
  commit('basket/setButtonsDisable', true)
  try {
    await getTaskClient().get(`/api/cart/clear/${readCartToken() ?? ''}`)
  } catch (failure) {
    throw logBasketError(state, failure, 'Ошибка очистки корзины', 'clearCart')
  } finally {
    await dispatch('basket/fetchItems', { needLoader: false }).catch(() => {})
    commit('basket/setButtonsDisable', false)
  }
}
