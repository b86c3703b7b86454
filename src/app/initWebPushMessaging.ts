import { initializeApp } from '@firebase/app'
import { getMessaging, getToken, type Messaging, onMessage } from '@firebase/messaging'
import type { Store } from '@/data/store'
import { type Push, showPush, tagOf } from './showPush'

/** Receives the shop's push messages in this browser. The customer has allowed them. */
export async function initWebPushMessaging(registration: ServiceWorkerRegistration, store: Store) {
  const messaging = getMessaging(initializeApp(store.state.config.firebase!))
  listenForegroundPush(messaging, registration, store)
  await watchFcmToken(messaging, registration, store)
}

/** Also notices a token that has changed since the last visit. */
async function watchFcmToken(messaging: Messaging, serviceWorkerRegistration: ServiceWorkerRegistration, store: Store) {
  const token = await getToken(messaging, { serviceWorkerRegistration })
  if (token) await store.dispatch('user/sendTokenToServer', token)
}

function listenForegroundPush(messaging: Messaging, registration: ServiceWorkerRegistration, store: Store) {
  onMessage(messaging, ({ notification, data }) => {
    const push = { ...notification, ...data } as Push
    const tag = tagOf(push)
    // Every open tab gets the message. The first one shows and reports it; the others see that it is there.
    void navigator.locks.request(`push ${tag}`, async () => {
      if ((await registration.getNotifications({ tag })).length) return
      await showPush(registration, push)
      const status = store.state.config.webPush.statusList.received
      store.dispatch('user/updateStatusRequest', { id: push.id, status })
    })
  })
}
