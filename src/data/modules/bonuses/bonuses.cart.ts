/*
 * Asks about the lines of a cart: how much of them bonuses can pay, and how much they will earn.
 * The first answer is returned to the caller and leaves the store alone; the second is kept in the
 * store, where only the newest request may write it. Both requests are marked repeatable, and both
 * log a failure before rejecting.
 */
import { newestOnly } from '@/core/newestOnly'
import { normalizeEarnings } from '../../answers/normalizeBonuses'
import { numberOf } from '../../answers/numberOf'
import { getTaskClient } from '../../clients/client'
import { bonuses } from '../../endpoints/bonuses'
import type { Store } from '../../store'
import { logBonusesError } from './logBonusesError'
import { getClientId, headersFor } from './loyaltyClient'

interface PricedLine {
  idmfc: string
  /** Of the whole line. */
  price: number
  qty: number
}

/** Asks how many bonus roubles can pay for these lines. */
export async function fetchPayCalcByCart(
  { state }: Store,
  { items }: { items: (PricedLine & { item_id: string; base_price: number })[] },
): Promise<{ max_available_amount: number }> {
  // With bonuses switched off the answer is a plain 0, while a missing customer number below is an
  // error that gets logged and rejects.
  if (!state.bonuses!.isBonusesAvailable) return { max_available_amount: 0 }
  try {
    const clientId = getClientId(state)
    if (!clientId) throw new Error('Нет clientId')
    const path = '/api/ext/bx-bonuses/get-pay-calc-by-cart'
    const options = { headers: { 'client-id': clientId }, isRepeatable: true }
    const answer = await getTaskClient().post<{ max_available_amount?: unknown } | null>(path, { items }, options)
    // The answer may be null or lack the field, so the value goes through `numberOf` before a
    // caller reckons with it.
    return { max_available_amount: numberOf(answer?.max_available_amount) }
  } catch (failure) {
    const prefix = 'Ошибка загрузки максимального количества бонусов для списания по корзине'
    throw logBonusesError(failure, prefix, 'fetchPayCalcByCart', state)
  }
}

/** Asks how many bonuses a checkout's quotes will earn. */
export async function loadCartInfo(
  { state, commit }: Store,
  { quoteList, items }: { quoteList: number[]; items: PricedLine[] },
) {
  const clientId = getClientId(state)
  // Guests and customers without a number are passed over silently, and what the store holds stays
  // as it was.
  if (!state.bonuses!.isBonusesAvailable || !state.user.token || !clientId) return
  const isNewest = newestOnly(state, 'bonuses of the cart')
  commit('bonuses/UPDATE_LOADER', true)
  try {
    // The chosen cart is only checked, not sent: the request carries the `items` that were passed
    // in. The checkout's module may be absent from the state, which the fallback turns into the
    // first error.
    const { chosenCart } = state['vl-checkout'] ?? {}
    if (!chosenCart) throw new Error('Invalid chosen cart for load bonuses')
    // Both checks throw inside the `try`, so they also empty the kept earnings and lower the
    // loader.
    if (!chosenCart.items.length) throw new Error('Empty items in choosen cart')
    const options = { headers: headersFor(clientId), isRepeatable: true }
    const question = { quoteList, items }
    const earnings = normalizeEarnings(await getTaskClient().post(bonuses.cart_info, question, options))
    // An answer that comes after a newer question was put is dropped, so it can't overwrite the
    // later sum.
    if (isNewest()) commit('bonuses/UPDATE_CART_INFO', earnings)
  } catch (failure) {
    if (isNewest()) commit('bonuses/UPDATE_CART_INFO', []) // what is kept belongs to an earlier sum
    throw logBonusesError(failure, 'Ошибка загрузки бонусов в корзине', 'loadCartInfo', state)
  } finally {
    commit('bonuses/UPDATE_LOADER', false)
  }
}
