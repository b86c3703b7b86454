import { getStore } from '@/core/application'
import { failureText } from '@/core/failureText'
import { logToElk as log } from '@/data/log/logToElk'
import type { Coordinates } from '@/data/records/address'
import { getBrowserPosition, positionOptions } from './browserPosition'

const isInShell = () => getStore().state.config.isMobileApp
/** Only the phone app needs the plugin. This gives its file, since `await` on the plugin itself would call its `then`. */
const loadShell = () => import('./geolocation')

/** A customer may keep their place to themselves: that is no failure. */
function logToElk(error: unknown, message: string, tag: string) {
  const text = failureText(error)
  if (/not enabled|denied/.test(text)) return
  log({ type: 'error', tags: ['geolocationClient', tag], message: `${message}: ${text}` })
}

/** Where the device is, by the phone's shell or by the browser. */
export const GeolocationClient = {
  logToElk,

  /** Asks the customer of the phone app for the permission. */
  async initMobileAppGeolocation() {
    if (!isInShell()) return
    try {
      await (await loadShell()).geolocation.requestPermissions()
    } catch (error) {
      logToElk(error, 'Ошибка при инициалиции Geolocation в мобильном приложении', 'initMobileAppGeolocation')
    }
  },

  async getCurrentPosition(): Promise<Coordinates> {
    const position = isInShell()
      ? await (await loadShell()).geolocation.getCurrentPosition(positionOptions)
      : await getBrowserPosition(positionOptions)
    if (!position?.coords) throw new Error('Error on getting coordinates')
    return { lat: position.coords.latitude, lon: position.coords.longitude }
  },
}
