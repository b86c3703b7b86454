import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { TrackingTransparencyClient } from '@/native/TrackingTransparencyClient'

/** Has iOS ask whether the app may track the customer, unless they have agreed already. Never throws. */
export async function askPermissionForGa() {
  try {
    if ((await TrackingTransparencyClient.getTrackingStatus()) === 'authorized') return
    await TrackingTransparencyClient.requestPermission()
  } catch (error) {
    const message = `Ошибка при запросе для отслеживания данных в iOS: Ошибка ${failureText(error)}`
    logToElk({ type: 'error', tags: ['iOS', 'PermissionsForGa'], message })
  }
}
