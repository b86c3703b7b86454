/*
 * Answers what a product earns in bonuses and what it costs when bonuses pay a part. Earnings are
 * written to the store under a guard that lets only the newest request do so; the price is
 * returned and touches no state. Answers are converted before use, and failures are logged and
 * then thrown.
 */
import { newestOnly } from '@/core/newestOnly'
import { normalizeCalculatedPrice } from '../../answers/normalizeBonuses'
import { numberOf } from '../../answers/numberOf'
import { getTaskClient } from '../../clients/client'
import { bonuses } from '../../endpoints/bonuses'
import type { CalculatedPriceByBonuses } from '../../records/product'
import type { Store } from '../../store'
import { logBonusesError } from './logBonusesError'
import { getClientId, headersFor } from './loyaltyClient'

interface PricedProduct {
  idmfc: string
  price: number
}

/** Asks how many bonus roubles a product earns. Only the product that is shown counts. */
export async function loadBonusInfoByProduct({ state, getters, commit }: Store, { idmfc, price }: PricedProduct) {
  if (!state.bonuses!.isBonusesAvailable) return
  // Has to precede the early return: moving on to a product that asks nothing must still outdate
  // the request for the one before.
  const isNewest = newestOnly(state, 'bonuses of a product')
  // Clears the previous product's amount at once, so a slow or failed request shows 0 under the
  // new `idmfc`.
  commit('bonuses/UPDATE_PRODUCT_INFO', { idmfc, amount: 0 })
  const clientId = getClientId(state)
  // The product may have changed since the call was made, so the `idmfc` is compared with the one
  // now shown.
  if (!state.user.token || !clientId || getters['product/productCurrent']?.product_idfmc !== idmfc) {
    return commit('bonuses/UPDATE_LOADER', false)
  }
  commit('bonuses/UPDATE_LOADER', true)
  try {
    // The price goes out times 100 as a string; 4.35 * 100 is 434.99999999999994 and is rounded to
    // "435".
    const kopecks = String(Math.round(price * 100))
    const answer = await getTaskClient().post<{ Amount?: unknown } | null>(
      bonuses.product_info,
      { productInfo: { idmfc, price: kopecks }, clientId },
      { headers: headersFor(clientId), isRepeatable: true },
    )
    // `Amount` is typed as unknown and the answer may be null, so the number is made here, before
    // it reaches the store.
    if (isNewest()) commit('bonuses/UPDATE_PRODUCT_INFO', { idmfc, amount: numberOf(answer?.Amount) })
  } catch (failure) {
    throw logBonusesError(failure, 'Ошибка загрузки бонусов в товаре', 'loadBonusInfoByProduct', state)
  } finally {
    // Only the newest call lowers the loader, or it would vanish while a later request is running.
    if (isNewest()) commit('bonuses/UPDATE_LOADER', false)
  }
}

/** What a price becomes when bonuses pay as much of it as they may. */
export async function fetchPriceToPayWithBonus(
  { state }: Store,
  { idmfc, price, basePrice }: PricedProduct & { basePrice?: number },
): Promise<Partial<CalculatedPriceByBonuses>> {
  const clientId = getClientId(state)
  // Paying needs both switches, while earning above needs only the first.
  const { isBonusesAvailable, isBonusesAvailableForUse } = state.bonuses!
  // Who is not in the programme, or has only just registered, has no bonuses to pay with.
  if (!isBonusesAvailable || !isBonusesAvailableForUse || !clientId) {
    return { idmfc, price, amount: 0, price_after_bonuses: price }
  }
  try {
    const answer = await getTaskClient().post<Partial<CalculatedPriceByBonuses> | null>(
      '/api/ext/bx-bonuses/get-pay-calc-by-product',
      { idmfc, price, basePrice },
      { headers: headersFor(clientId), isRepeatable: true },
    )
    // The `await` above and this conversion stand inside the `try`, so a failure in either is
    // logged.
    return normalizeCalculatedPrice(answer)
  } catch (failure) {
    const prefix = 'Ошибка загрузки цены к оплате с учетом бонусов'
    throw logBonusesError(failure, prefix, 'fetchPriceToPayWithBonus', state)
  }
}
