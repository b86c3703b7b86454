import type { PushNotificationsPlugin } from '@capacitor/push-notifications'
import type { FCMPlugin } from '@capacitor-community/fcm'
import { registerService } from './registerService'

/** Takes the shop's own pushes. */
export const pushService = registerService<
  Pick<PushNotificationsPlugin, 'addListener' | 'checkPermissions' | 'requestPermissions' | 'register'>
>('PushNotifications', ({ push }) => push)

/** Knows the token with which pushes find this phone. */
export const fcm = registerService<Pick<FCMPlugin, 'getToken'>>('FCM', shell => shell.fcm)
