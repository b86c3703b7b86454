import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { checkoutEndpoints } from '../../endpoints/checkout'
import type { ShippingAddressPayload, ShippingInformationReply, ShippingTimeChoice } from '../../records/checkout'
import type { Store } from '../../store'
import { checkoutOf } from './checkoutOf'

export interface ShippingInformation {
  addressInformation: {
    shipping_address: ShippingAddressPayload | null
    billing_address: ShippingAddressPayload | null
    shipping_carrier_code: string
    shipping_method_code: string
  }
  delivery_date_time_interval?: ShippingTimeChoice
}

type Reply = ShippingInformationReply | null

/** Tells the storefront where the order goes. */
export async function sendShipping({ state, commit, dispatch }: Store, body: ShippingInformation) {
  const path = checkoutEndpoints.shippingInformation(checkoutOf(state).cartId)
  try {
    const reply = await getTaskClient().post<Reply>(path, body)
    commit('vl-checkout/vl-checkout/PAYMENT_METHODS_LOADED', true)
    return reply
  } catch (failure) {
    // It may cost something else now. Without totals the page shows that there is no sum.
    if (!isRefusal(failure)) await dispatch('vl-checkout/getTotalsInformation').catch(() => {})
    throw failure
  }
}

/** The ways to pay depend on the delivery, and so does the sum: both are there when it resolves. */
export async function keepShippingReply({ commit, dispatch }: Store, reply: Reply, emptyReplyText: string) {
  commit('vl-checkout/vl-checkout/REPLACE_PAYMENT_METHODS', reply?.payment_methods ?? [])
  commit('vl-checkout/vl-checkout/SET_PAYMENT_ERROR', reply?.payment_error ?? '')
  await dispatch('vl-checkout/clearSelectedPaymentMethod', reply ?? {})
  if (!reply) throw new Error(emptyReplyText)
  await dispatch('vl-checkout/getTotalsInformation')
}
