import type { City } from '@/core/City'
import type { Position } from './places'

const moscow: Position = [55.7540471, 37.620405]

/** Where a city's map begins. Moscow's does for a place that the shop doesn't serve. */
export function getCityCenter(cities: City[], name?: string): Position {
  const city = cities.findLast(({ title }) => title === name)
  return city?.latitude && city.longitude ? [city.latitude, city.longitude] : moscow
}
