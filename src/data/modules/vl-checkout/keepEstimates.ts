import type { ShippingEstimateReply } from '../../records/checkout'
import type { Store } from '../../store'
import { keepInCheckoutCache } from './checkoutCache'

export const noEstimateText = 'Не удалось получить данные о доставке. Попробуйте позже.'

/** The ways of delivery on offer, for the whole checkout and for each shipment. Without any, the answer is a failure. */
export function readEstimates({ parent_estimate, child_estimates, error_message }: ShippingEstimateReply) {
  if (!parent_estimate || (error_message && !parent_estimate.length)) throw new Error(error_message || noEstimateText)
  return { methods: parent_estimate, shipments: child_estimates }
}

export function keepEstimates({ commit }: Store, reply: ShippingEstimateReply) {
  const { methods, shipments } = readEstimates(reply)
  if (shipments) {
    commit('vl-checkout/vl-checkout/UPDATE_SHIPPING_ESTIMATES', shipments)
    keepInCheckoutCache('shipping-estimates', shipments)
  }
  commit('vl-checkout/vl-checkout/REPLACE_SHIPPING_METHODS', methods)
  keepInCheckoutCache('shipping-methods', methods)
}
