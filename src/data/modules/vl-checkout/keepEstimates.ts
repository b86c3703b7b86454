import type { ChildEstimate, ShippingEstimateReply, ShippingMethodEstimate } from '../../records/checkout'
import type { Store } from '../../store'
import { keepInCheckoutCache } from './checkoutCache'

/** The storefront may also answer with the bare list, or with nothing. */
type Reply = Partial<ShippingEstimateReply> | ShippingMethodEstimate[] | null

export const noEstimateText = 'Не удалось получить данные о доставке. Попробуйте позже.'

/** The ways of delivery on offer, for the whole checkout and for each shipment. Without any, the answer is a failure. */
export function readEstimates(reply: Reply): { methods: ShippingMethodEstimate[]; shipments?: ChildEstimate[] } {
  if (Array.isArray(reply)) return { methods: reply }
  const { parent_estimate, child_estimates, error_message } = reply ?? {}
  if (!Array.isArray(parent_estimate)) throw new Error(error_message || noEstimateText)
  return { methods: parent_estimate, shipments: child_estimates }
}

export function keepEstimates({ commit }: Store, reply: Reply) {
  const { methods, shipments } = readEstimates(reply)
  if (shipments) {
    commit('vl-checkout/vl-checkout/UPDATE_SHIPPING_ESTIMATES', shipments)
    keepInCheckoutCache('shipping-estimates', shipments)
  }
  commit('vl-checkout/vl-checkout/REPLACE_SHIPPING_METHODS', methods)
  keepInCheckoutCache('shipping-methods', methods)
}
