import type { Router } from 'vue-router'
import { failureText } from '@/core/failureText'
import type { Store } from '@/data/store'
import { hasMindbox, mindbox, type PushTapEvent } from './mindbox'
import { openInApp } from './openInApp'
import { fcm, pushService } from './pushService'
import { readPushTap } from './readPushTap'

/** Listens to pushes for as long as the app runs. Whether any come is up to `requestPermission`. */
export async function initPushNotification(router: Router, store: Store) {
  const { config } = store.state
  const { received, opened } = config.webPush.statusList
  const report = (id: string | undefined, status: number) =>
    void store.dispatch('user/updateStatusRequest', { id, status })

  async function sendToken() {
    try {
      // The token is saved for the customer: first find out who that is.
      await store.dispatch('user/startSession')
      const { token } = await fcm.getToken()
      await store.dispatch('user/sendTokenToServer', token)
    } catch (failure) {
      console.error(failureText(failure))
    }
  }
  function handlePushTap(tap: PushTapEvent) {
    const { address, openedId } = readPushTap(tap, config.isIosApp)
    if (address) openInApp(router, address).catch(console.error)
    report(openedId, opened)
  }

  try {
    await Promise.all([
      pushService.addListener('registration', sendToken),
      pushService.addListener('registrationError', ({ error }) => console.error(error)),
      // Its text stays out of the console: it may be a confirmation code.
      pushService.addListener('pushNotificationReceived', ({ data }) =>
        report(data?.['gcm.notification.id'], received),
      ),
      pushService.addListener('pushNotificationActionPerformed', handlePushTap),
      hasMindbox() && mindbox.addListener('pushClicked', handlePushTap),
    ])
  } catch (failure) {
    console.error('Init push notifications error', failureText(failure))
  }
}
