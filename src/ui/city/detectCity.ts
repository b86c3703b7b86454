import type { City } from '@/core/City'
import type { Coordinates } from '@/data/records/address'
import type { Store } from '@/data/store'
import { GeolocationClient } from '@/native/GeolocationClient'

/** The city that the device is in. Fails for who keeps that private, and out in the country. */
export async function detectCity({ dispatch }: Store): Promise<City & Coordinates> {
  const { lat, lon } = await GeolocationClient.getCurrentPosition()
  if (!lat || !lon) throw new Error('Invalid city position')
  const city = await dispatch('geo/findCityByPosition', { lat, lon })
  if (!city) throw new Error('City not founded')
  return { ...city, lat, lon }
}
