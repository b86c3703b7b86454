/*
 * Answers questions about cities and addresses from the local lists. Customers are matched to a
 * served city either by a typed place name or by coordinates, and both ways end in nearestCity.
 */
import type { Answers, Call } from '../answers'
import { cities, cityById, nearestCity, places } from '../assortment/cities'
import { findAddresses } from '../assortment/findAddresses'

type Position = Call<{ lat: number | string; lon: number | string }>

export const geo: Answers = {
  'GET /es/cities': () => cities,

  'GET /api/ext/bx-user/get/dadata/address': ({ query, cityId }) =>
    findAddresses(query.term ?? '', cityById(cityId).title),

  'POST /api/ext/bx-addresses/nearest-city': ({ body }: Call<{ query: string }>) => {
    const name = body.query.trim().toLowerCase()
    // The match is on the whole title, ignoring case and outer spaces. An unknown name falls back
    // to the first city of the list.
    const place = places.find(({ title }) => title.toLowerCase() === name)
    const { city } = place ? nearestCity(place.latitude, place.longitude) : { city: cities[0] }
    // When the city found is not the one typed, requested_city carries the typed place along, in
    // the spelling of the list if it is known there.
    return city.title.toLowerCase() === name ? city : { ...city, requested_city: place?.title ?? body.query.trim() }
  },

  /** The served city that the customer is in, if any. */
  'POST /api/ext/bx-addresses/city-by-position': ({ body }: Position) => {
    const { city, distance } = nearestCity(Number(body.lat), Number(body.lon))
    // The limit is strict: a distance of 49.9 gives the city, 50 gives null.
    return distance < 50 ? city : null
  },
  'POST /api/ext/bx-addresses/nearest-city-by-position': ({ body }: Position) =>
    nearestCity(Number(body.lat), Number(body.lon)).city,
}
