import { newestOnly } from '@/core/newestOnly'
import type { Sent } from '../../answers/normalizer'
import { normalizeShippingReply } from '../../answers/normalizeShippingReply'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { checkoutEndpoints } from '../../endpoints/checkoutEndpoints'
import type {
  PickupPoint,
  ShippingAddressPayload,
  ShippingInformationReply,
  ShippingTimeChoice,
} from '../../records/checkout'
import type { Store } from '../../store'
import { pickupAddresses } from './addressPayloads'
import { checkoutOf } from './checkoutOf'
import { isCourier } from './checkoutRules'
import { noteChange } from './lastChange'
import type { CheckoutState } from './vl-checkout.state'

export interface ShippingInformation {
  addressInformation: {
    shipping_address: ShippingAddressPayload | null
    billing_address: ShippingAddressPayload | null
    shipping_carrier_code: string
    shipping_method_code: string
  }
  delivery_date_time_interval?: ShippingTimeChoice
}

interface Addresses {
  shippingAddress: ShippingAddressPayload | null
  billingAddress: ShippingAddressPayload | null
}
const addressInformation = (
  { carrier_code, method_code }: CheckoutState,
  { shippingAddress, billingAddress }: Addresses,
): ShippingInformation['addressInformation'] => ({
  shipping_address: shippingAddress,
  billing_address: billingAddress,
  shipping_carrier_code: carrier_code,
  shipping_method_code: method_code,
})

/** Has the slot if there is one shipment, and its day has hours. Several shipments have sent theirs before. */
export function courierInformation(checkout: CheckoutState): ShippingInformation {
  const { method_code, childEstimates, singleOrderShippingTime, cartId } = checkout
  const slot = singleOrderShippingTime[cartId]
  const isSent = isCourier(method_code) && !childEstimates.length && !!slot?.delivery_time_interval
  return {
    addressInformation: addressInformation(checkout, checkout),
    ...(isSent && { delivery_date_time_interval: slot }),
  }
}

export const pickupInformation = (checkout: CheckoutState, point: PickupPoint, code?: string): ShippingInformation => ({
  addressInformation: addressInformation(checkout, pickupAddresses(checkout, point, code)),
})

/** Whether this is what the storefront was told last. */
export const isKnownShipping = ({ knownShipping }: CheckoutState, information: ShippingInformation) =>
  knownShipping === JSON.stringify(information)

/** Only a refusal has a message. */
const hasMessage = (reply: unknown): reply is { message: string } =>
  typeof reply === 'object' && !!reply && 'message' in reply

/** Tells the storefront which day and hours a shipment has. */
export async function sendSlot({ dispatch }: Store, quoteId: number) {
  const reply = await dispatch('vl-checkout/updateShippingDateByCart', quoteId)
  if (hasMessage(reply)) throw new Error(reply.message)
}

/** Null where the storefront has answered with nothing. */
type Reply = ShippingInformationReply | null

/** Tells the storefront where the order goes, and to whom. */
export async function sendShipping(store: Store, body: ShippingInformation) {
  const { state, commit, dispatch } = store
  const path = checkoutEndpoints.shippingInformation(checkoutOf(state).cartId)
  const isNewest = newestOnly(state, 'shipping information')
  commit('vl-checkout//SET_KNOWN_SHIPPING', '')
  noteChange(store)
  try {
    const sent = await getTaskClient().post<Sent<ShippingInformationReply>>(path, body)
    const reply = sent ? normalizeShippingReply(sent) : null
    if (reply && isNewest()) commit('vl-checkout//SET_KNOWN_SHIPPING', JSON.stringify(body))
    commit('vl-checkout/vl-checkout/PAYMENT_METHODS_LOADED', true)
    return reply
  } catch (failure) {
    // It may cost something else now. Without totals the page shows that there is no sum.
    if (!isRefusal(failure)) await dispatch('vl-checkout/loadSums').catch(() => {})
    throw failure
  }
}

/** The ways to pay depend on the delivery, and so do the sums: all are there when it resolves. */
export async function keepShippingReply({ commit, dispatch }: Store, reply: Reply, emptyReplyText: string) {
  const { payment_methods, payment_error } = reply ?? { payment_methods: [], payment_error: '' }
  commit('vl-checkout/vl-checkout/REPLACE_PAYMENT_METHODS', payment_methods)
  commit('vl-checkout/vl-checkout/SET_PAYMENT_ERROR', payment_error)
  await dispatch('vl-checkout/clearSelectedPaymentMethod', { payment_methods })
  if (!reply) throw new Error(emptyReplyText)
  await dispatch('vl-checkout/loadSums')
}
