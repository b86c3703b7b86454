/*
 * Brings the pickup points of a reply into one form, with coordinates as numbers and an absent
 * error message as an empty text.
 */
import type { PickupPoint, PickupPointsReply } from '../records/checkout'
import { flagIfAny } from './flagOf'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settler } from './settler'
import { settleServices } from './settleServices'

export const settlePickupPoints = settler<PickupPointsReply>({
  stocks: listWith(
    settler<Omit<PickupPoint, 'preselect'>>({
      source_code: String,
      name: plainText,
      address: plainText,
      // Takes the address from the sent record, because `address` itself is turned into plain text
      // above and its original form would be lost.
      sentAddress: (_, sent) => sent.address,
      schedule: plainText,
      station: plainTextIfAny,
      is_dressing_room: flagIfAny,
      available_options: settleServices,
      latitude: numberOf,
      longitude: numberOf,
    }),
  ),
  error_message: text => text ?? '',
})
