/*
 * Serves what surrounds the cart rather than its lines: recommended products, delivery rates for
 * the current city, and the reservation of a size in a shop. The two loaders ask a server client,
 * normalize the answer and commit it to the `basket` state. A reservation commits nothing: when it
 * succeeds, it hands its order number and sum to `sendPurchase`, which tells the trackers in the
 * browser. Failed requests go through `logBasketError` before an error is thrown to the caller.
 */
import { trackEvent } from '@/analytics/trackers'
import { isServer } from '@/core/application'
import { newestOnly } from '@/core/newestOnly'
import { flagOf } from '../../answers/flagOf'
import { listOf } from '../../answers/listOf'
import { normalizeDeliveryRates } from '../../answers/normalizeDeliveryRates'
import { normalizeProducts } from '../../answers/normalizeProduct'
import { numberOf } from '../../answers/numberOf'
import { plainText } from '../../answers/plainText'
import { refuseError } from '../../answers/refuseError'
import { textOf } from '../../answers/textOf'
import { type ApiError, getEsTaskClient, getTaskClient } from '../../clients/client'
import { isAnswerLost } from '../../clients/isAnswerLost'
import { bxProduct } from '../../endpoints/productEndpoints'
import { getCurrentCityId } from '../../getCurrentCityId'
import type { CartRecommendationReply, ReservationReply } from '../../records/cart'
import type { Store } from '../../store'
import { logBasketError } from './logBasketError'

/** Loads products that go with the cart's. */
export async function loadQuoteRecommendationProducts(
  { state, commit }: Store,
  { isEnabled, quoteId }: { isEnabled: boolean; quoteId: number | string },
) {
  // Taken before the first await and asked again after the last one, so a slow answer can't
  // overwrite what a newer call has stored.
  const isNewest = newestOnly(state, 'recommendations of the cart')
  if (!isEnabled || !quoteId) return commit('basket/setQuoteRecommendationProducts', [])
  try {
    const path = state.config.cart.recommendations_idfmc_list.replace(':quoteId', String(quoteId))
    const { idmfc_list, block_title } = await getTaskClient().get<CartRecommendationReply>(path)
    const idfmcList = listOf(idmfc_list)
    if (!idfmcList.length) return
    const question = { idfmcList, cityId: getCurrentCityId(), type: 'cart' }
    const products = normalizeProducts(
      refuseError(await getEsTaskClient().post('/es/recommendation-products', question)),
    )
    if (!isNewest()) return
    commit('basket/setQuoteRecommendationTitle', plainText(block_title))
    commit('basket/setQuoteRecommendationProducts', products)
  } catch (failure) {
    // An outdated call leaves the list alone even when it fails, but its error is still logged and
    // thrown.
    if (isNewest()) commit('basket/setQuoteRecommendationProducts', [])
    const prefix = 'Ошибка запроса продуктов для блока рекомендованных в корзине.'
    throw logBasketError(state, failure, prefix, 'loadQuoteRecommendationProducts')
  }
}

/** How soon the cart can be in the current city. */
export async function getShippingRatesCart({ state, commit }: Store) {
  const city = state.geo.currentCity.title
  // Rates are kept by city title, so going back to a city sends no new request. An empty list
  // doesn't count as loaded and is asked for again.
  if (state.basket.deliveryList[city]?.length) return
  commit('basket/setLoadingDeliveryList', true)
  try {
    commit('basket/updateDeliveryList', {
      [city]: normalizeDeliveryRates(refuseError(await getEsTaskClient().post(bxProduct.shippingRates, { city }))),
    })
  } catch (failure) {
    throw logBasketError(state, failure, 'Ошибка получения информации о доставке в корзине', 'getShippingRatesCart')
  } finally {
    // Runs after a failure too; otherwise the loading flag would stay on.
    commit('basket/setLoadingDeliveryList', false)
  }
}

export interface ReserveRequest {
  /** That of the model. */
  sku: string
  /** The size's value. */
  option_value: number
  /** The shop. */
  source_code: string
  /** What the trackers are told of the product. */
  productData: object
}

/** Only with these codes is the server's text meant for customers. */
const readableCodes = [200, 400, 401]

/** Has a shop put a size aside. */
export async function reserveProduct({ state, dispatch }: Store, request: ReserveRequest & { phone: string }) {
  const { sku, option_value, source_code, phone, productData } = request
  try {
    const question = { sku, option_value, source_code, phone }
    const reply = await getTaskClient().post<ReservationReply | null>('/api/cart/reserve', question)
    // A reply without success is thrown as an error, so it takes the same path through the catch
    // below as a failed request.
    if (!reply || !flagOf(reply.success))
      throw { message: reply?.message || 'Result is not valid', status: 200 } satisfies ApiError
    const { grand_total, increment_id } = reply
    // Not awaited: the customer's reservation is complete without the tracking.
    dispatch('basket/sendPurchase', {
      grand_total: numberOf(grand_total),
      increment_id: textOf(increment_id),
      productData,
    })
  } catch (failure) {
    // The phone number is left out of the data handed to the log.
    const data = { sku, option_value, source_code }
    const error = logBasketError(state, failure, 'Ошибка резервирования товара', 'reserveProduct', data)
    // `Object` turns a thrown null or undefined into an empty object, so reading `code` can't
    // fail; a missing code becomes NaN, which the list doesn't contain. A code that comes as the
    // string '400' matches too.
    if (readableCodes.includes(Number(Object(failure).code))) throw error
    // The size may be reserved all the same: trying again at once could reserve a second one.
    const message = isAnswerLost(failure)
      ? 'Магазин не успел ответить. Если бронь оформлена, в течение 30 минут вам придет SMS'
      : 'В данный момент резервирование не возможно. Попробуйте позже'
    throw new Error(message, { cause: failure })
  }
}

interface Purchase {
  grand_total: number
  increment_id: string
  productData: object
}

/** A reservation counts as a purchase, unless the shop's settings say that the server reports it. */
export async function sendPurchase({ dispatch }: Store, { grand_total, increment_id, productData }: Purchase) {
  const { value } = await dispatch('configs/loadConfigs', { key: 'reserveEventEnable', size: 1 })
  // The setting is compared as text: only the string '1' turns the event off.
  if (isServer || value === '1') return
  const actionField = { id: increment_id, revenue: grand_total, shipping: 0, cupon: '', action: 'purchase' }
  trackEvent({
    event: 'ecommercePurchase1',
    event_id: 'd-v3-02',
    ecommerce: { purchase: { actionField, products: [productData] } },
  })
}
