/*
 * Settles a city, whose coordinates may come under either of two names.
 */
import type { City } from '@/core/City'
import { numberIfAny, numberOf } from './numberOf'
import { settler } from './settler'

export const settleCity = settler<City>({
  entity_id: numberOf,
  prefix_url: sent => sent || null,
  // `??` keeps a sent 0; a missing latitude is taken from `geo_lat`, or is 0.
  latitude: (sent, { geo_lat }) => numberIfAny(sent) ?? numberOf(geo_lat),
  longitude: (sent, { geo_lon }) => numberIfAny(sent) ?? numberOf(geo_lon),
  district_id: numberIfAny,
})
