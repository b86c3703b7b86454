import { perfMarkEnd, perfMarkStart } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { isAnswerLost } from '@/data/clients/isAnswerLost'
import { sumOf } from '@/data/modules/basket/cartTotals'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { notify } from '@/data/notify'
import type { CartItemData } from '@/data/records/cart'
import type { SetProductsResult } from '@/data/records/checkout'
import type { Store } from '@/data/store'
import { countPieces, hasSamePieces } from './cartRules'

/** Throws if the order's pieces aren't the chosen ones: another tab may have changed the cart. */
function checkPieces(chosen: CartItemData[], ordered: CartItemData[]) {
  if (hasSamePieces(chosen, ordered)) return
  throw new Error('Корзина изменилась. Проверьте её и оформите заказ ещё раз')
}

/** The cart may have been open for long. */
function tellOfRise(chosen: CartItemData[], ordered: CartItemData[]) {
  const [read, now] = [chosen, ordered].map(lines => sumOf(lines.map(line => line.row_total_with_discount)))
  // Less than a rouble is no rise: a coupon's discount may be divided in another way.
  if (now! - read! < 1) return
  notify('info', 'Цены в корзине выросли. Проверьте сумму заказа', 'Корзина :: При переходе в чекаут :: Новые цены')
}

/**
 * A coupon that the cart has accepted may have lapsed or been used up since. Then the sum shows without it, and the
 * next press goes on.
 */
async function chooseLines({ getters, dispatch }: Store, lines: CartItemData[]) {
  const items_info = lines.map(({ qty, item_id }) => ({ qty, item_id }))
  async function send(coupon_code: string) {
    const reply = await dispatch('vl-checkout/setChosenProducts', { coupon_code, items_info })
    if ('splitError' in reply) throw new Error(reply.splitError)
    return reply
  }
  const coupon = getters['basket/couponApplied']
  try {
    return await send(coupon)
  } catch (failure) {
    if (!coupon || isAnswerLost(failure)) throw failure
    await send('') // also fails if the coupon isn't the reason
    await dispatch('basket/clearCartCouponForSelectedProducts')
    throw new Error(`Промокод не применён: ${failureText(failure)}`)
  }
}

/** Makes a checkout of these lines. The checkout's page finds all that it needs at first in the store. */
export async function prepareCheckout(store: Store, lines: CartItemData[]) {
  const { state, getters, commit, dispatch } = store
  perfMarkStart({ key: 'goToCheckout' })
  commit('basket/keepCoupon', getters['basket/couponApplied']) // another one may have been taken back in the cart
  await dispatch('vl-checkout/clearOrderData')
  dispatch('user/bindClientToCity')

  const reply = await chooseLines(store, lines)
  if (reply.items) checkPieces(lines, reply.items)
  await rememberLastPlaces(store, reply)

  const cart = { ...getters['basket/cart'], items: lines, items_qty: countPieces(lines) }
  const quote_id = reply.quote_id || cart.quote_id
  const checkoutWarningMessages = getters['basket/getWarningMessages']
    .filter(({ type }) => type === 'global' || type === 'checkout')
    .map(({ message }) => message)
  await dispatch('vl-checkout/setChosenCart', { ...cart, checkoutWarningMessages, ...reply, quote_id })

  const addressId = state.user.current?.default_shipping
  dispatch('user/me', { refresh: true })
  try {
    await loadShippingMethods(store, quote_id, addressId)
    const isSplit = checkoutOf(state).childEstimates.length > 0
    if (reply.items && (!isSplit || reply.child_quotes?.length)) await dispatch('vl-checkout/getTotalsInformation')
    else {
      // The storefront has only named the checkout: its lines, and those of each parcel, come with the sums.
      commit('vl-checkout/vl-checkout/CLEAR_ORIGINAL_PRODUCT_INFO')
      await dispatch('vl-checkout/loadSums')
      checkPieces(lines, checkoutOf(state).chosenCart!.items)
    }
  } catch (failure) {
    perfMarkEnd({ key: 'goToCheckoutFailed', defaultStartName: 'goToCheckout' })
    throw failure
  }
  tellOfRise(lines, checkoutOf(state).chosenCart!.items)
  dispatch('vl-checkout/fetchAvailablePayBonusesByCart')
  perfMarkEnd({ key: 'goToCheckout' })
  await preselectLastPlace(store, reply)
}

async function loadShippingMethods({ getters, dispatch }: Store, cartId: number, addressId?: number) {
  const where = addressId ? { addressId } : { address: { city: getters['geo/getCurrentCity'].title } }
  perfMarkStart({ key: 'loadShippingMethods', startTime: performance.now() })
  try {
    await dispatch('vl-checkout/loadShippingMethods', { shippingMethodsData: { cartId, ...where } })
    perfMarkEnd({ key: 'loadShippingMethods' })
  } catch (failure) {
    perfMarkEnd({ key: 'loadShippingMethodsFailed', defaultStartName: 'loadShippingMethods' })
    throw failure
  }
}

/** Remembers where earlier orders went: the checkout fills that in when the customer chooses pickup or a courier. */
async function rememberLastPlaces({ dispatch }: Store, reply: SetProductsResult) {
  const { city_of_default_pickup_point: cityTitle, pickup_point_id: pointId, customer_last_address_id } = reply
  if (cityTitle && pointId) await dispatch('vl-checkout/setDataForSelectPoint', { cityTitle, pointId })
  if (customer_last_address_id) {
    await dispatch('vl-checkout/setDataAddressCarrierForSelect', customer_last_address_id)
  }
}

/** Chooses the last order's place of delivery. If that fails, the checkout opens without it. */
async function preselectLastPlace({ state, dispatch }: Store, reply: SetProductsResult) {
  const { city_of_default_pickup_point: city, pickup_point_id: pointId, customer_last_address_id } = reply
  const { last_shipping_method: method } = reply
  try {
    if (method.includes('pickup') && city && pointId) {
      await dispatch('vl-checkout/loadPickupPointsInfo', { city })
      const points = checkoutOf(state).pickupPointsByCity?.[city]
      const point = points?.find(({ source_code }) => source_code === pointId)
      if (point) await dispatch('vl-checkout/setPreselectedAddressPoint', point)
    } else if (method.includes('delivery') && customer_last_address_id) {
      await dispatch('vl-checkout/setPreselectedAddressCarrier', customer_last_address_id)
    }
  } catch (failure) {
    console.error(failure)
  }
}
