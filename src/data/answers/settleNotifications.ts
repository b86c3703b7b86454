import type { PushNotification, PushNotificationList } from '../modules/push-notifications'
import { listOf } from './listOf'
import { numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

export const settleNotifications = settler<PushNotificationList>({
  notifications: listOf,
  total: numberOf,
  lastPageNumber: numberOf,
})

/** The newest message that the customer hasn't closed. Without a text there is none. */
export const settleLastNotification = settler<PushNotification>({ id: numberOf, body: plainText })
