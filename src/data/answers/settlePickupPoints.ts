import type { PickupPoint, PickupPointsReply } from '../records/checkout'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'

export const settlePickupPoints = settler<PickupPointsReply>({
  stocks: listWith(
    settler<PickupPoint>({
      source_code: String,
      available_options: listOf,
      latitude: numberOf,
      longitude: numberOf,
    }),
  ),
  error_message: text => text ?? '',
})
