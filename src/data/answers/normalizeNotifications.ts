import type { PushNotification, PushNotificationList } from '../modules/push-notifications'
import { listOf } from './listOf'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'
import { plainText } from './plainText'

export const normalizeNotifications = normalizer<PushNotificationList>({
  notifications: listOf,
  total: numberOf,
  lastPageNumber: numberOf,
})

/** The newest message that the customer hasn't closed. Without a text there is none. */
export const normalizeLastNotification = normalizer<PushNotification>({ id: numberOf, body: plainText })
