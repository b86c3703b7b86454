import type { DeliveryOption } from '../records/checkout'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

/** What comes with a delivery. */
export const settleServices = listWith(settler<DeliveryOption>({ text: plainText, sort: numberOf }))
