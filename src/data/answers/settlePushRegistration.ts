import type { WebPushData } from '../records/customer'
import { numberIfAny } from './numberOf'
import { settler } from './settler'
import { textOf } from './textOf'

export const settlePushRegistration = settler<WebPushData>({ token: textOf, customer_id: numberIfAny })
