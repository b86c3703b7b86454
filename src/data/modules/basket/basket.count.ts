import { failureText } from '@/core/failureText'
import { normalizeShortCart } from '../../answers/normalizeShortCart'
import { getTaskClient } from '../../clients/client'
import { isCartGone } from '../../clients/isCartGone'
import type { ShortCartInfo } from '../../records/cart'
import { readCartNumber, readCartToken, readUserToken, saveCartToken } from '../../storage/tokens'
import type { Store } from '../../store'
import { logBasketError } from './logBasketError'

export const updIsInitedShortCart = ({ commit }: Store, value: boolean) => commit('basket/updIsInitedShortCart', value)

export function keepShortInfo({ commit }: Store, { qty, items }: ShortCartInfo) {
  commit('basket/setProductCount', qty)
  commit(
    'basket/updProductIdsInCart',
    items.map(({ product_id }) => product_id),
  )
}

const turns = new WeakMap<object, { asked: number; answered: number }>()

/**
 * Answers may come in another order than their questions. Call this before asking: the function that it returns says
 * whether the answer may be kept, or a newer one was there first. The server may also make changes in another order:
 * the answer to a change may be kept only if no other one came meanwhile.
 */
export function newestCartOnly(state: Store['state'], isChange = false) {
  const turn = turns.get(state) ?? { asked: 0, answered: 0 }
  turns.set(state, turn)
  const mine = ++turn.asked
  const since = isChange ? turn.answered : mine
  return () => {
    if (since < turn.answered) return false
    turn.answered = mine
    return true
  }
}

/** Carts that are being made, by the store that waits for them. */
const creations = new WeakMap<object, { userToken: string; isDone: Promise<void> }>()

/** Makes sure that the server has a cart: a customer's own one is named by digits, a guest's isn't. */
export async function sync({ state }: Store) {
  const userToken = readUserToken()
  if (readCartToken() && (!userToken || readCartNumber())) return
  // Calls that come meanwhile wait for the same cart: with two carts, a line would be lost.
  if (creations.get(state)?.userToken !== userToken) {
    creations.set(state, { userToken, isDone: createCart(state, userToken) })
  }
  await creations.get(state)?.isDone
}

async function createCart(state: Store['state'], userToken: string) {
  try {
    const created = await getTaskClient().post<number | string>('/api/cart/create?token={{token}}')
    // A customer who has signed in or out meanwhile gets another cart.
    if (readUserToken() === userToken) saveCartToken(created ?? '')
  } catch (failure) {
    throw logBasketError(state, failure, 'Ошибка при создании корзины', 'sync')
  } finally {
    if (creations.get(state)?.userToken === userToken) creations.delete(state)
  }
}

export const hasNoCart = () => !readUserToken() && !readCartToken()

/** Empties the cart, with all that belonged to its lines. */
export function setEmptyCart({ state, commit }: Store) {
  newestCartOnly(state)()
  commit('basket/EMPTY')
}

/** The storefront drops old carts, and the client then forgets them: asking once more finds the present cart, or none. */
export const askCart = <Answer>(ask: () => Promise<Answer>) =>
  ask().catch(failure => {
    if (isCartGone(failureText(failure))) return ask()
    throw failure
  })

/** How many products the cart holds, and which. */
export async function fetchShortCartInfo(store: Store, { needLoader = true } = {}) {
  const { state, commit, dispatch } = store
  try {
    await askCart(async () => {
      if (hasNoCart()) return dispatch('basket/setEmptyCart')
      if (needLoader) commit('basket/setIsLoading', true)
      await sync(store) // no wait before it: a session that ends meanwhile would leave an empty cart behind
      const isNewest = newestCartOnly(state)
      const info = normalizeShortCart(await getTaskClient().get('/api/ext/bx-basket/get-short-cart-info'))
      if (isNewest()) keepShortInfo(store, info)
    })
  } catch (failure) {
    const prefix = 'Ошибка получения краткой информации по корзине.'
    throw logBasketError(state, failure, prefix, 'fetchShortCartInfo')
  } finally {
    commit('basket/setIsLoading', false)
    commit('basket/setButtonsDisable', false)
  }
}
