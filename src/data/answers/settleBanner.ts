import type { Banner } from '../records/content'
import { numberIfAny, numberOf } from './numberOf'
import { plainTextIfAny } from './plainText'
import { settler } from './settler'

/** A slide of a slider or a banner of a listing. */
export const settleBanner = settler<Banner>({
  id: numberOf,
  banner_id: numberOf,
  title: plainTextIfAny,
  subtitle: plainTextIfAny,
  buttons: sent => sent ?? {},
  order_banner: numberIfAny,
})
