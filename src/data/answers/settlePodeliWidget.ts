import type { PodeliWidget } from '../modules/podeli-widget'
import { flagOf } from './flagOf'
import { numberOf } from './numberOf'
import { settler } from './settler'

/** Whether purchases by instalments are offered, and for which prices. */
export const settlePodeliWidget = settler<PodeliWidget>({ isEnabled: flagOf, minLimit: numberOf, maxLimit: numberOf })
