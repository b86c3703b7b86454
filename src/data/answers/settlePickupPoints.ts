import type { PickupPoint, PickupPointsReply } from '../records/checkout'
import { flagIfAny } from './flagOf'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'

export const settlePickupPoints = settler<PickupPointsReply>({
  stocks: listWith(
    settler<Omit<PickupPoint, 'preselect'>>({
      source_code: String,
      is_dressing_room: flagIfAny,
      available_options: listOf,
      latitude: numberOf,
      longitude: numberOf,
    }),
  ),
  error_message: text => text ?? '',
})
