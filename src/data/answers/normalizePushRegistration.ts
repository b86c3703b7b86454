/*
 * Reads a push registration: the token becomes a text, while the customer id and flags may be
 * missing.
 */
import type { WebPushData } from '../records/customer'
import { flagIfAny } from './flagOf'
import { normalizer } from './normalizer'
import { numberIfAny } from './numberOf'
import { textOf } from './textOf'

export const normalizePushRegistration = normalizer<WebPushData>({
  token: textOf,
  customer_id: numberIfAny,
  is_main_device: flagIfAny,
  can_send_push: flagIfAny,
})
