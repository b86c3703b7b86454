/*
 * Reads the delivery offers of a checkout, sent either as a reply object or as a bare list. A bare
 * list is wrapped as parent_estimate and then takes the same path as the object, down to the
 * methods with their days, services and availability. The three top-level parts go through ifSent,
 * so that a part left out isn't mistaken for an empty list.
 */
import type {
  ChildEstimate,
  PickupAvailability,
  ShippingEstimateReply,
  ShippingMethodEstimate,
} from '../records/checkout'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { normalizer, type Sent } from './normalizer'
import { normalizeServices } from './normalizeServices'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'

const normalizeHandOver = normalizer<PickupAvailability>({
  items: listWith(normalizer<PickupAvailability['items'][number]>({ item_id: numberOf, qty_available: numberOf })),
})

type Offer = ShippingMethodEstimate['extension_attributes']
/**
 * extension_attributes isn't behind ifSent, so its lists can be read even for a method sent
 * without it.
 */
const normalizeMethod = normalizer<ShippingMethodEstimate>({
  method_title: plainText,
  extension_attributes: normalizer<Offer>({
    delivery_days: listWith(normalizer<Offer['delivery_days'][number]>({ intervals: listOf })),
    min_delivery_date: numberIfAny,
    max_delivery_date: numberIfAny,
    available_options: normalizeServices,
    availability: listWith(normalizeHandOver),
  }),
})

/**
 * Shipments carry their own quote_id, and their estimates have the shape of the parent's.
 */
const normalizeShipment = normalizer<ChildEstimate>({ quote_id: numberOf, estimates: listWith(normalizeMethod) })

const normalizeReply = normalizer<ShippingEstimateReply>({
  parent_estimate: ifSent(listWith(normalizeMethod)),
  child_estimates: ifSent(listWith(normalizeShipment)),
  availability: ifSent(listWith(normalizeHandOver)),
})

/** The ways of delivery on offer. The storefront may also answer with their bare list. */
export const normalizeEstimates = (sent: Sent<ShippingEstimateReply> | readonly unknown[]) =>
  normalizeReply(Array.isArray(sent) ? { parent_estimate: sent } : (sent as Sent<ShippingEstimateReply>))
