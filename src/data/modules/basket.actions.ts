/*
 * Loads the short view of the cart: how much it holds, and the ids of its products. A cart is made
 * on the server first if the present token won't do, and only then is the info asked for. Failures
 * are logged and thrown on as a new error that carries the original as its cause.
 */
import { isServer } from '@/core/application'
import { failureText } from '@/core/failureText'
import { getTaskClient } from '../clients/client'
import { readCartToken, readUserToken } from '../clients/headers'
import { logToElk } from '../logToElk'
import type { ShortCartInfo } from '../records/cart'
import type { Store } from '../store'
import { emptyCart } from './basket'

export const updIsInitedShortCart = ({ commit }: Store, value: boolean) => commit('basket/updIsInitedShortCart', value)
export const clearProductIdsInCart = ({ commit }: Store) => commit('basket/clearProductIdsInCart')

export function setEmptyCart({ commit }: Store) {
  commit('basket/setProductCount', 0)
  commit('basket/saveItems', emptyCart())
}

/** Makes sure that the server has a cart: a customer's own one is named by digits, a guest's isn't. */
export async function sync({ state }: Store) {
  const token = readCartToken()
  // For a signed-in customer `guest-1` fails the digits test and a new cart is made, while `123`
  // is kept. Without a user token, either one is kept.
  if (token && (!readUserToken() || /^\d+$/.test(token))) return
  try {
    const created = await getTaskClient().post<number | string>('/api/cart/create?token={{token}}')
    // Without the fallback, a null answer would be stored as the text `null`.
    localStorage.setItem('shop/carts/current-cart-token', String(created ?? ''))
  } catch (failure) {
    throw logBasketError(state, failure, 'Ошибка при создании корзины', 'sync')
  }
}

/** How many products the cart holds, and which. */
export async function fetchShortCartInfo({ state, commit, dispatch }: Store) {
  try {
    // The finally block runs after this early return as well, so `isLoading`, which starts as
    // true, is switched off here too.
    if (!readUserToken() && !readCartToken()) {
      await dispatch('basket/setEmptyCart')
      return
    }
    commit('basket/setIsLoading', true)
    await dispatch('basket/sync')
    const { qty, items } = await getTaskClient().get<ShortCartInfo>('/api/ext/bx-basket/get-short-cart-info')
    commit('basket/setProductCount', qty)
    commit(
      'basket/updProductIdsInCart',
      (items ?? []).map(({ product_id }) => product_id),
    )
  } catch (failure) {
    const prefix = 'Ошибка получения краткой информации по корзине.'
    throw logBasketError(state, failure, prefix, 'fetchShortCartInfo')
  } finally {
    commit('basket/setIsLoading', false)
    commit('basket/setButtonsDisable', false)
  }
}

function logBasketError({ user }: Store['state'], failure: unknown, prefix: string, tag: string, data?: object) {
  const text = failureText(failure)
  // `Object` turns null or undefined into an empty object, so whatever was thrown can be
  // destructured.
  const { code, resultCode } = Object(failure)
  logToElk({
    type: 'error',
    tags: ['basket', tag],
    message: `${prefix} :: ${text}`,
    body: {
      code: code || resultCode || '',
      cartId: readCartToken(),
      user: user.current?.id ?? null,
      isClient: !isServer,
      href: isServer ? null : location.origin + location.pathname,
      ...data,
    },
  })
  return new Error(text, { cause: failure })
}
