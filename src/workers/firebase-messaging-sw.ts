/// <reference lib="webworker" />
import { initializeApp } from '@firebase/app'
import { getMessaging, onBackgroundMessage } from '@firebase/messaging/sw'
import { type Push, showPush } from '@/app/showPush'
import { buildConfig } from '@/core/config'

declare const self: ServiceWorkerGlobalScope

// The browser registers this worker only if the settings exist.
const messaging = getMessaging(initializeApp(buildConfig.firebase!))

onBackgroundMessage(messaging, ({ notification, data }) => {
  // The browser has already shown a push that has a notification of its own.
  if (!notification) return showPush(self.registration, data as Push)
})

self.addEventListener('notificationclick', event => {
  const link = event.notification.data?.click_action
  event.notification.close()
  if (link) event.waitUntil(self.clients.openWindow(link))
})
