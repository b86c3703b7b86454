/*
 * Gives a city a numeric id and numeric coordinates, which may come under either of two names.
 */
import type { City } from '@/core/City'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'

export const normalizeCity = normalizer<City>({
  entity_id: numberOf,
  prefix_url: sent => sent || null,
  // `geo_lat` counts only if `latitude` yields no number, so a latitude of 0 stands.
  latitude: (sent, { geo_lat }) => numberIfAny(sent) ?? numberOf(geo_lat),
  longitude: (sent, { geo_lon }) => numberIfAny(sent) ?? numberOf(geo_lon),
  district_id: numberIfAny,
})
