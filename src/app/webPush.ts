import { initializeApp } from '@firebase/app'
import { getMessaging, getToken, type Messaging, onMessage } from '@firebase/messaging'
import type { Store } from '@/data/store'
import { type Push, showPush } from './showPush'

/** Receives the shop's pushes in this browser; the customer has allowed them. */
export async function initWebPushMessaging(registration: ServiceWorkerRegistration, store: Store) {
  const messaging = getMessaging(initializeApp(store.state.config.firebase!))
  listenForegroundPush(messaging, registration, store)
  await watchFcmToken(messaging, registration, store)
}

/** A token that has changed since the last visit comes out here, too. */
async function watchFcmToken(messaging: Messaging, serviceWorkerRegistration: ServiceWorkerRegistration, store: Store) {
  const token = await getToken(messaging, { serviceWorkerRegistration })
  if (token) await store.dispatch('user/sendTokenToServer', token)
}

function listenForegroundPush(messaging: Messaging, registration: ServiceWorkerRegistration, store: Store) {
  onMessage(messaging, ({ notification, data }) => {
    const push = { ...notification, ...data } as Push
    const status = store.state.config.webPush.statusList.received
    // A failure is logged where it happens.
    store.dispatch('user/updateStatusRequest', { id: push.id, status }).catch(() => {})
    void showPush(registration, push)
  })
}
