/*
 * Brings the registration of a device for push messages into one form; the token is a text, empty
 * if none came.
 */
import type { WebPushData } from '../records/customer'
import { flagIfAny } from './flagOf'
import { numberIfAny } from './numberOf'
import { settler } from './settler'
import { textOf } from './textOf'

export const settlePushRegistration = settler<WebPushData>({
  token: textOf,
  customer_id: numberIfAny,
  is_main_device: flagIfAny,
  can_send_push: flagIfAny,
})
