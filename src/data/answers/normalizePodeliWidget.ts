import type { PodeliWidget } from '../modules/podeli-widget'
import { flagOf } from './flagOf'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'

/** Whether purchases by instalments are offered, and for which prices. */
export const normalizePodeliWidget = normalizer<PodeliWidget>({
  isEnabled: flagOf,
  minLimit: numberOf,
  maxLimit: numberOf,
})
