import { registerPlugin } from '@capacitor/core'
import { getBrowserPosition } from './browserPosition'

interface GeolocationPlugin {
  /** Shows the system's question where the customer has not answered it yet. */
  requestPermissions(): Promise<unknown>
  getCurrentPosition(options: PositionOptions): Promise<Pick<GeolocationPosition, 'coords'> | undefined>
}

export const geolocation = registerPlugin<GeolocationPlugin>('Geolocation', {
  web: { requestPermissions: async () => {}, getCurrentPosition: getBrowserPosition },
})
