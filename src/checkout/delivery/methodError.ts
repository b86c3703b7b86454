import { isCourier, isPickup } from '@/data/modules/vl-checkout/checkoutRules'
import type { ChildEstimate, ShippingMethodEstimate } from '@/data/records/checkout'

export const kindOf = (methodCode: string) => (isCourier(methodCode) ? 'carrier' : isPickup(methodCode) ? 'pickup' : '')

const errorOf = ({ extension_attributes: offer }: ShippingMethodEstimate) => offer.city_error || offer.error || ''

/** Why this way of delivery isn't possible, for the whole order or for one of its shipments. */
export function methodError(method: ShippingMethodEstimate, childEstimates: ChildEstimate[]) {
  const kind = kindOf(method.method_code)
  const shipments = childEstimates.flatMap(({ estimates }) => estimates)
  const errors = [method, ...shipments.filter(({ method_code }) => method_code.includes(kind))].map(errorOf)
  return errors.find(Boolean) ?? ''
}
