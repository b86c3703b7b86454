/*
 * Asks the storefront how the chosen lines can be delivered and tells it what the customer has
 * picked. The requests run inside `runCheckoutCall`, and what comes back goes into the store
 * through dispatches and the `keep…` helpers, or to the caller as a result.
 * `setShippingInformation` has to come before `sendShippingInformation`, which builds its body
 * from the state alone. Questions that may overlap take a `newestOnly` check before they are sent,
 * so that a late answer doesn't overwrite a newer one.
 */
import { perfMarkStart } from '@/analytics/trackers'
import { newestOnly } from '@/core/newestOnly'
import { normalizeChosenCart, normalizeSetProducts } from '../../answers/normalizeChosenCart'
import { normalizeEstimates } from '../../answers/normalizeEstimates'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { checkoutEndpoints } from '../../endpoints/checkoutEndpoints'
import type {
  CourierAddressPayload,
  SetProductsResult,
  ShippingEstimateReply,
  ShippingInformationReply,
} from '../../records/checkout'
import type { CustomerAddress } from '../../records/customer'
import type { Store } from '../../store'
import { courierAddresses } from './addressPayloads'
import { checkoutOf } from './checkoutOf'
import { isCourier } from './checkoutRules'
import { keepEstimates, noEstimateText } from './keepEstimates'
import { noteChange } from './lastChange'
import { runCheckoutCall } from './runCheckoutCall'
import { courierInformation, keepShippingReply, sendShipping } from './shippingInformation'

/**
 * Posted as it is, so these names are the ones that go to the storefront.
 */
export interface ChosenProducts {
  /** Empty without one. */
  coupon_code: string
  items_info: { qty: number; item_id: number }[]
}

/** After an empty answer, `splitError` is a text to show. */
export type ChosenProductsReply = SetProductsResult | { splitError: string }

/** Makes a checkout of the chosen lines. */
export async function setChosenProducts(store: Store, products: ChosenProducts): Promise<ChosenProductsReply> {
  const prefix = 'Ошбика отправки списка продуктов из корзины'
  return runCheckoutCall(store, { prefix, tag: 'setChosenProducts', data: { itemIds: products } }, async () => {
    const options = { headers: { 'callback-version': 'v1' } }
    const reply = await getTaskClient().post<Sent<SetProductsResult>>(checkoutEndpoints.setProducts, products, options)
    // An empty answer resolves like a good one, so callers have to look for `splitError` before
    // they use the result.
    if (!reply) return { splitError: 'Ошибка при переходе к оформлению. Попробуйте попытку позже' }
    return normalizeSetProducts(reply)
  })
}

/** Asks again how the chosen cart is split into shipments, and what they cost. */
export async function updateCartWithChild(store: Store) {
  const cart = checkoutOf(store.state).chosenCart
  // A cart without a `quote_id` can't be asked about, so the call ends quietly and the state stays
  // as it was.
  if (!cart?.quote_id) return
  const prefix = 'Ошбика обновление разделенной корзины'
  const data = { cartId: cart.quote_id }
  await runCheckoutCall(store, { prefix, tag: 'updateCartWithChild', data, tellsOfChange: true }, async () => {
    const isNewest = newestOnly(store.state, 'split cart')
    const split = normalizeChosenCart(await getTaskClient().get(checkoutEndpoints.splitCart(cart.quote_id)))
    // Read after the answer has come, not before the request: the cart may have been ordered in
    // the meantime, and an ordered cart must not be replaced.
    const isOrdered = store.getters['vl-checkout/isCartOrdered'] // the storefront's cart doesn't say so
    if (!split.quote_id || !isNewest() || isOrdered) return
    const { checkoutWarningMessages } = cart // the cart's page has set them
    // The older messages stand before the spread, so they remain only if `split` has no
    // `checkoutWarningMessages` key of its own.
    await store.dispatch('vl-checkout/setChosenCart', { checkoutWarningMessages, ...split })
  })
}

/** For a saved address, or for a city. */
export interface ShippingMethodsQuestion {
  /**
   * Optional in the type only: `loadShippingMethods` throws if it is missing or 0.
   */
  cartId?: number
  /**
   * Having this key at all, even with null, selects the endpoint for saved addresses. Leave it out
   * to ask by city.
   */
  addressId?: number | null
  address?: { city: string }
  city?: string
  /** The customer has chosen this address for the order. */
  isChoseAddress?: boolean
}

export async function loadShippingMethods(
  store: Store,
  {
    shippingMethodsData: question,
    shouldGetDeliveryInterval = false,
  }: { shippingMethodsData: ShippingMethodsQuestion; shouldGetDeliveryInterval?: boolean },
) {
  const { cartId, address } = question
  // Thrown outside `runCheckoutCall`, so this failure goes straight to the caller, before anything
  // is committed or sent.
  if (!cartId) throw new Error(noEstimateText)
  store.commit('vl-checkout/vl-checkout/CHOSE_CART', cartId)
  const prefix = 'Ошибка получения методов доставки'
  const data = { cartId, address }
  await runCheckoutCall(store, { prefix, tag: 'loadShippingMethods', data, tellsOfChange: true }, async () => {
    const isNewest = newestOnly(store.state, 'shipping methods')
    // `in` looks for the key, not for a value: `{ cartId: 7, addressId: null }` goes to
    // `estimateMethodsByAddress`, `{ cartId: 7, city: 'A' }` to `estimateMethods`.
    const path =
      'addressId' in question ? checkoutEndpoints.estimateMethodsByAddress : checkoutEndpoints.estimateMethods
    const headers = {
      'x-lockdown-valid': question.isChoseAddress ? 1 : 0,
      'X-Get-Intervals': shouldGetDeliveryInterval ? 1 : 0,
    }
    const reply = await getTaskClient().post<Sent<ShippingEstimateReply>>(path, question, {
      headers,
      isRepeatable: true,
    })
    // If another question for shipping methods has been asked since, this answer is dropped: its
    // estimates would belong to an address or city left behind.
    if (isNewest()) keepEstimates(store, normalizeEstimates(reply))
  })
}

/** Loads the ways of delivery for the courier's address, with their days. */
export async function updateShippingMethodByAddress(store: Store, { id, region }: CustomerAddress) {
  // `region` is either a text or a record that holds the text: both 'A' and `{ region: 'A' }` send
  // 'A' as the city. The `addressId` key is there in either case, so the endpoint for saved
  // addresses is used.
  const question = {
    cartId: checkoutOf(store.state).cartId,
    addressId: id,
    city: typeof region === 'object' ? region.region : region,
    isChoseAddress: true,
  }
  const prefix = 'Ошибка при загрузке методов доставки по адресу'
  const data = { loadShippingData: question }
  // The loader is asked for here because the dispatched `loadShippingMethods` doesn't ask for one
  // in its own call.
  await runCheckoutCall(store, { prefix, tag: 'updateShippingMethodByAddress', data, hasLoader: true }, () =>
    store.dispatch('vl-checkout/loadShippingMethods', {
      shippingMethodsData: question,
      shouldGetDeliveryInterval: true,
    }),
  )
}

/** Puts the courier's address into the form in which `sendShippingInformation` sends it. */
export async function setShippingInformation(
  { state, commit, dispatch }: Store,
  { address }: { address: CustomerAddress | CourierAddressPayload },
) {
  const checkout = checkoutOf(state)
  await dispatch('vl-checkout/setAddresses', courierAddresses(checkout, address))
  commit('vl-checkout/vl-checkout/SET_PAYMENT_ERROR', '')
  // With any other kind of delivery the addresses are still stored, but the chosen method is left
  // alone.
  if (!isCourier(checkout.method_code)) return
  // Both codes of one offer have to be a courier's, and the first such offer wins. If there is
  // none, the method chosen before stays.
  const method = checkout.shippingMethods.find(offer => isCourier(offer.carrier_code) && isCourier(offer.method_code))
  if (method) commit('vl-checkout/vl-checkout/SHIPPING_CHOSEN_METHOD', method)
}

/** Sends the courier's address. */
export async function sendShippingInformation(store: Store) {
  perfMarkStart({ key: 'loadPaymentMethods' })
  // Built once, so that the body noted in the call's `data` is the very one that is sent.
  const body = courierInformation(checkoutOf(store.state))
  const call = {
    prefix: 'Ошибка выбора адреса доставки',
    tag: 'setShippingInformation',
    data: { shippingInformationData: body },
    hasLoader: true,
    tellsOfChange: true,
  }
  await runCheckoutCall(store, call, async () =>
    keepShippingReply(store, await sendShipping(store, body), 'Ошибка загрузки адреса доставки'),
  )
}

/** Sends the slot of one shipment. An empty answer gives a text to show. */
export async function updateShippingDateByCart(store: Store, quoteId: number): Promise<unknown> {
  const slot = checkoutOf(store.state).singleOrderShippingTime[quoteId]
  // Without a chosen slot the spread adds nothing and only `cartId` is sent. It stands last, so a
  // field of that name in the slot couldn't replace it.
  const body = { ...slot, cartId: quoteId }
  noteChange(store)
  const prefix = 'Ошбика обновления данных о дате доставки '
  const call = { prefix, tag: 'updateShippingDateByCart', data: { body }, tellsOfChange: true }
  // Resolves with the storefront's answer, or with an object holding a `message` if that answer is
  // empty, so the caller tells the two apart by the content.
  return runCheckoutCall(
    store,
    call,
    async () =>
      (await getTaskClient().post(checkoutEndpoints.deliverySlot, body)) || {
        message: 'Ошибка выбора даты и времени доставки',
      },
  )
}

/** A way to pay that is no longer offered can't stay chosen. */
export async function clearSelectedPaymentMethod(
  { state, dispatch }: Store,
  { payment_methods }: Pick<ShippingInformationReply, 'payment_methods'>,
) {
  const { paymentMethod } = checkoutOf(state)
  // Compared by code, because a fresh reply brings new objects. With 'a' chosen and 'b' and 'c'
  // offered, the choice is cleared; an empty list clears it too.
  if (!paymentMethod || payment_methods.some(({ code }) => code === paymentMethod.code)) return
  await dispatch('vl-checkout/setPaymentMethod', null)
}
