import { registerService } from './registerService'

interface GeolocationPlugin {
  /** Shows the system's question where the customer has not answered it yet. */
  requestPermissions(): Promise<unknown>
  getCurrentPosition(options: PositionOptions): Promise<Pick<GeolocationPosition, 'coords'> | undefined>
}

export const geolocation = registerService<GeolocationPlugin>('Geolocation', shell => shell.geolocation)
