/*
 * Prepares the pickup points that a checkout can offer: texts to show become plain, coordinates
 * become numbers, and services get the same normalizer as those of the delivery estimates.
 */
import type { PickupPoint, PickupPointsReply } from '../records/checkout'
import { flagIfAny } from './flagOf'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { normalizeServices } from './normalizeServices'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'

export const normalizePickupPoints = normalizer<PickupPointsReply>({
  stocks: listWith(
    normalizer<Omit<PickupPoint, 'preselect'>>({
      source_code: String,
      name: plainText,
      address: plainText,
      // Keeps the address as it was sent, since `address` above has been through plainText.
      sentAddress: (_, sent) => sent.address,
      schedule: plainText,
      station: plainTextIfAny,
      is_dressing_room: flagIfAny,
      available_options: normalizeServices,
      latitude: numberOf,
      longitude: numberOf,
    }),
  ),
  error_message: text => text ?? '',
})
