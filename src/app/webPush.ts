import { initializeApp } from '@firebase/app'
import { getMessaging, getToken, onMessage } from '@firebase/messaging'
import type { Store } from '@/data/store'
import { type Push, showPush } from './showPush'

/** Receives the shop's pushes in this browser; the customer has allowed them. */
export async function initWebPushMessaging(registration: ServiceWorkerRegistration, store: Store) {
  const { firebase, webPush } = store.state.config
  const messaging = getMessaging(initializeApp(firebase!))

  onMessage(messaging, ({ notification, data }) => {
    const push = { ...notification, ...data } as Push
    void store.dispatch('user/updateStatusRequest', { id: push.id, status: webPush.statusList.received })
    void showPush(registration, push)
  })
  // A token that has changed since the last visit comes out here, too.
  const token = await getToken(messaging, { serviceWorkerRegistration: registration })
  if (token) await store.dispatch('user/sendTokenToServer', token)
}
