import type { Banner } from '../records/content'
import { numberIfAny, numberOf } from './numberOf'
import { settler } from './settler'

/** A slide of a slider or a banner of a listing. */
export const settleBanner = settler<Banner>({
  id: numberOf,
  banner_id: numberOf,
  buttons: sent => sent ?? {},
  order_banner: numberIfAny,
})
