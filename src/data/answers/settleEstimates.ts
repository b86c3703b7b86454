/*
 * Brings the delivery offers of a checkout into one form, whether the reply is a record or a bare
 * list. The settlers are nested from the inside out: hand-over availability goes into a method's
 * offer, and methods go into the whole reply and into each shipment. A bare list is first wrapped
 * as `parent_estimate`, so both shapes take the same path through `settleReply`.
 */
import type {
  ChildEstimate,
  PickupAvailability,
  ShippingEstimateReply,
  ShippingMethodEstimate,
} from '../records/checkout'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { type Sent, settler } from './settler'
import { settleServices } from './settleServices'

const settleHandOver = settler<PickupAvailability>({
  items: listWith(settler<PickupAvailability['items'][number]>({ item_id: numberOf, qty_available: numberOf })),
})

type Offer = ShippingMethodEstimate['extension_attributes']
const settleMethod = settler<ShippingMethodEstimate>({
  method_title: plainText,
  extension_attributes: settler<Offer>({
    delivery_days: listWith(settler<Offer['delivery_days'][number]>({ intervals: listOf })),
    min_delivery_date: numberIfAny,
    max_delivery_date: numberIfAny,
    available_options: settleServices,
    availability: listWith(settleHandOver),
  }),
})

const settleShipment = settler<ChildEstimate>({ quote_id: numberOf, estimates: listWith(settleMethod) })

/**
 * `ifSent` keeps a part that wasn't sent apart from an empty one. `keepChildEstimates` skips only
 * a missing list; an empty one would replace the estimates in the store.
 */
const settleReply = settler<ShippingEstimateReply>({
  parent_estimate: ifSent(listWith(settleMethod)),
  child_estimates: ifSent(listWith(settleShipment)),
  availability: ifSent(listWith(settleHandOver)),
})

/** The ways of delivery on offer. The storefront may also answer with their bare list. */
export const settleEstimates = (sent: Sent<ShippingEstimateReply> | readonly unknown[]) =>
  settleReply(Array.isArray(sent) ? { parent_estimate: sent } : (sent as Sent<ShippingEstimateReply>))
