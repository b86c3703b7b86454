import type { DeliveryOption } from '../records/checkout'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'
import { plainText } from './plainText'

/** Services that come with a delivery. */
export const normalizeServices = listWith(normalizer<DeliveryOption>({ text: plainText, sort: numberOf }))
