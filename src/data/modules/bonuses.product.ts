/*
 * Asks the loyalty service two things about a product: what it earns, which goes into the store,
 * and what it costs once bonuses are used, which goes back to the caller. Both need the customer's
 * number and send it as a header. Failures of either pass through one logging helper, and the
 * caller gets a rejection.
 */
import { isServer } from '@/core/application'
import { newestOnly } from '@/core/newestOnly'
import { type ApiError, getTaskClient } from '../clients/client'
import { customerAttribute } from '../customerAttribute'
import { bonuses } from '../endpoints/bonuses'
import { logFailure } from '../logFailure'
import type { CalculatedPriceByBonuses } from '../records/product'
import type { State, Store } from '../store'

interface PricedProduct {
  idmfc: string
  price: number
}

/** Asks how many bonus roubles a product earns. Only the product that is shown counts. */
export async function loadBonusInfoByProduct({ state, getters, commit }: Store, { idmfc, price }: PricedProduct) {
  if (!state.bonuses!.isBonusesAvailable) return
  // Taken before the early return below, so that a call which asks nothing still outdates an
  // earlier request.
  const isNewest = newestOnly(state, 'bonuses of a product')
  // The zero is stored before asking, so the previous product's amount never stands beside the new
  // `idmfc`. It also remains if the request fails or brings no amount.
  commit('bonuses/UPDATE_PRODUCT_INFO', { idmfc, amount: 0 })
  const clientId = getClientId(state)
  if (!state.user.token || !clientId || getters['product/productCurrent']?.product_idfmc !== idmfc) {
    // An outdated request no longer clears the loader itself, so it is cleared here.
    return commit('bonuses/UPDATE_LOADER', false)
  }
  commit('bonuses/UPDATE_LOADER', true)
  try {
    // The price is sent multiplied by 100, as a whole number in a string. Rounding is needed
    // because 19.99 * 100 gives 1998.9999999999998, which has to become "1999".
    const kopecks = String(Math.round(price * 100))
    const answer = await getTaskClient().post<{ Amount?: number } | null>(
      bonuses.product_info,
      { productInfo: { idmfc, price: kopecks }, clientId },
      { headers: headersFor(clientId) },
    )
    if (isNewest() && answer?.Amount) commit('bonuses/UPDATE_PRODUCT_INFO', { idmfc, amount: answer.Amount })
  } catch (failure) {
    throw logBonusesFailure(failure, 'Ошибка загрузки бонусов в товаре', 'loadBonusInfoByProduct', state)
  } finally {
    // An older call leaves the loader alone, since the newer one may still be waiting.
    if (isNewest()) commit('bonuses/UPDATE_LOADER', false)
  }
}

/** What a price becomes when bonuses pay as much of it as they may. */
export async function fetchPriceToPayWithBonus(
  { state }: Store,
  { idmfc, price, basePrice }: PricedProduct & { basePrice?: number },
): Promise<CalculatedPriceByBonuses> {
  if (!state.bonuses!.isBonusesAvailable) return { idmfc, price, amount: 0, price_after_bonuses: price }
  try {
    const clientId = getClientId(state)
    // Thrown inside the `try`, so a missing number is logged just as a failed request is.
    if (!clientId) throw new Error('Нет clientId')
    // Without `await` a rejection would pass by the `catch` and go unlogged.
    return await getTaskClient().post<CalculatedPriceByBonuses>(
      '/api/ext/bx-bonuses/get-pay-calc-by-product',
      { idmfc, price, basePrice },
      { headers: headersFor(clientId) },
    )
  } catch (failure) {
    const prefix = 'Ошибка загрузки цены к оплате с учетом бонусов'
    throw logBonusesFailure(failure, prefix, 'fetchPriceToPayWithBonus', state)
  }
}

const headersFor = (clientId: string) => ({ 'callback-version': 'v1', 'client-id': clientId })

/** The customer's number in the loyalty programme; empty for who has none. */
const getClientId = ({ user }: State) => customerAttribute(user.current, 'bpm_contact_id') || ''

/**
 * Gives the error back for the caller to throw. A server has no `location`, hence the null there;
 * in a browser the query string is left out of the address.
 */
function logBonusesFailure(failure: unknown, prefix: string, tag: string, { user }: State) {
  const { code = '' } = (failure as Partial<ApiError> | null) ?? {}
  const body = {
    code,
    user: user.current?.id ?? null,
    isClient: !isServer,
    href: isServer ? null : location.origin + location.pathname,
  }
  return logFailure(failure, `${prefix} :: `, ['bonuses', tag], body)
}
