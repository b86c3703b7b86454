import type { ChildEstimate, ShippingEstimateReply, ShippingMethodEstimate } from '../records/checkout'
import type { Store } from '../store'
import { keepInCheckoutCache } from './checkoutCache'

type Reply = ShippingEstimateReply | ShippingMethodEstimate[]

/** The storefront may also answer with the bare list. */
export const methodsOf = (reply: Reply) => (Array.isArray(reply) ? reply : reply.parent_estimate)

export function keepChildEstimates({ commit }: Store, estimates: ChildEstimate[] | undefined) {
  if (!estimates) return
  commit('vl-checkout/vl-checkout/UPDATE_SHIPPING_ESTIMATES', estimates)
  keepInCheckoutCache('shipping-estimates', estimates)
}

/** The ways of delivery on offer, for the whole checkout and for each shipment. */
export function keepEstimates(store: Store, reply: Reply) {
  if (!Array.isArray(reply)) keepChildEstimates(store, reply.child_estimates)
  const methods = methodsOf(reply)
  store.commit('vl-checkout/vl-checkout/REPLACE_SHIPPING_METHODS', methods)
  keepInCheckoutCache('shipping-methods', methods)
}
