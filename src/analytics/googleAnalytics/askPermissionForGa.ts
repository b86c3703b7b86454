import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { TrackingTransparencyClient } from '@/native/TrackingTransparencyClient'

/** Has iOS ask whether we may follow what the customer does, unless they have agreed. Never fails. */
export async function askPermissionForGa() {
  try {
    if ((await TrackingTransparencyClient.getTrackingStatus()) === 'authorized') return
    await TrackingTransparencyClient.requestPermission()
  } catch (error) {
    const message = `Ошибка при запросе для отслеживания данных в iOS: Ошибка ${failureText(error)}`
    logToElk({ type: 'error', tags: ['iOS', 'PermissionsForGa'], message })
  }
}
