import type { DeliveryOption } from '../records/checkout'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

/** Services that come with a delivery. */
export const settleServices = listWith(settler<DeliveryOption>({ text: plainText, sort: numberOf }))
