/*
 * Keeps the cities that the shop serves and the places that the address search knows, and joins
 * the two by distance. A place has no link to a city of its own: nearestCity works it out from the
 * coordinates. The order of the cities carries meaning, as the first is the fallback for unknown
 * ids and the position decides the days of delivery.
 */
import type { City } from '@/core/City'

/** The cities in which we have shops. Addresses of the first one's pages have no prefix. */
export const cities: City[] = [
  city(1, 'Москва', null, 55.7540471, 37.620405, 'в Москве', 525),
  city(3, 'Санкт-Петербург', 'spb', 59.9390095, 30.3158, 'в Санкт-Петербурге', 520),
  city(4, 'Екатеринбург', 'ekaterinburg', 56.838002, 60.597295, 'в Екатеринбурге', 485),
  city(5, 'Казань', 'kazan', 55.7943877, 49.1115312, 'в Казани', 489),
  city(6, 'Нижний Новгород', 'nizhniy-novgorod', 56.3240627, 44.0053913, 'в Нижнем Новгороде', 490),
  city(7, 'Новосибирск', 'novosibirsk', 55.028191, 82.9211489, 'в Новосибирске', 486),
]

/**
 * Must stay a function declaration: the list above calls it while the module loads, and a constant
 * would not be ready by then.
 */
function city(
  entity_id: number,
  title: string,
  prefix_url: string | null,
  latitude: number,
  longitude: number,
  case_word: string,
  district_id: number,
) {
  return { entity_id, title, prefix_url, latitude, longitude, case_word, district_id }
}

/** Days until a courier can be in a city: the farther from Moscow, the later. */
export function daysTo(title: string) {
  // This is the position in the list, not kilometres: Москва is 0 and takes 1 day, Казань is 3 and
  // takes ceil(1.5) + 1 = 3. A title that isn't in the list takes 5, later than the last city's 4.
  const distance = cities.findIndex(city => city.title === title)
  return distance < 0 ? 5 : Math.ceil(distance / 2) + 1
}

/**
 * An unknown id gives Moscow rather than undefined.
 */
export const cityById = (id: number) => cities.find(({ entity_id }) => entity_id === id) ?? cities[0]

export interface Place {
  title: string
  region: string
  latitude: number
  longitude: number
}

/**
 * Latitude comes before longitude; the types wouldn't notice a swap. The first six repeat the
 * served cities with the same coordinates, so their distance is 0.
 */
const towns: [string, string, number, number][] = [
  ['Москва', 'г Москва', 55.7540471, 37.620405],
  ['Санкт-Петербург', 'г Санкт-Петербург', 59.9390095, 30.3158],
  ['Екатеринбург', 'Свердловская обл', 56.838002, 60.597295],
  ['Казань', 'Респ Татарстан', 55.7943877, 49.1115312],
  ['Нижний Новгород', 'Нижегородская обл', 56.3240627, 44.0053913],
  ['Новосибирск', 'Новосибирская обл', 55.028191, 82.9211489],
  ['Балашиха', 'Московская обл', 55.796339, 37.938199],
  ['Бердск', 'Новосибирская обл', 54.758288, 83.107135],
  ['Владимир', 'Владимирская обл', 56.129057, 40.406635],
  ['Выборг', 'Ленинградская обл', 60.710232, 28.749404],
  ['Гатчина', 'Ленинградская обл', 59.565136, 30.128176],
  ['Дзержинск', 'Нижегородская обл', 56.238327, 43.461855],
  ['Иваново', 'Ивановская обл', 57.000348, 40.973921],
  ['Калуга', 'Калужская обл', 54.513845, 36.261215],
  ['Королёв', 'Московская обл', 55.916229, 37.854467],
  ['Мытищи', 'Московская обл', 55.910483, 37.736402],
  ['Набережные Челны', 'Респ Татарстан', 55.741272, 52.403662],
  ['Нижний Тагил', 'Свердловская обл', 57.907562, 59.972474],
  ['Новгород', 'Новгородская обл', 58.522857, 31.269816],
  ['Первоуральск', 'Свердловская обл', 56.905819, 59.943267],
  ['Подольск', 'Московская обл', 55.431177, 37.544737],
  ['Псков', 'Псковская обл', 57.819365, 28.331786],
  ['Пушкино', 'Московская обл', 56.010424, 37.847155],
  ['Рязань', 'Рязанская обл', 54.625457, 39.735999],
  ['Томск', 'Томская обл', 56.484645, 84.947649],
  ['Тула', 'Тульская обл', 54.192122, 37.615386],
  ['Химки', 'Московская обл', 55.888986, 37.430149],
  ['Челябинск', 'Челябинская обл', 55.160283, 61.400856],
  ['Ярославль', 'Ярославская обл', 57.626559, 39.893813],
]
/** Places that the address search knows. Each is served by the nearest city. */
export const places: Place[] = towns.map(([title, region, latitude, longitude]) => ({
  title,
  region,
  latitude,
  longitude,
}))

/** The served city nearest to a point, with its distance in kilometres. */
export function nearestCity(latitude: number, longitude: number) {
  const distances = cities.map(city => {
    // A degree of longitude gets shorter towards the poles, by the cosine of the latitude. Without
    // this, cities to the east or west would seem too far.
    const east = (city.longitude - longitude) * Math.cos((latitude * Math.PI) / 180)
    // A degree of latitude is about 111.2 km. For Химки, Moscow is 0.135 degrees away to the south
    // and 0.107 to the east, which makes about 19 km.
    return { city, distance: 111.2 * Math.hypot(city.latitude - latitude, east) }
  })
  // On a tie the city that is earlier in the list wins.
  return distances.reduce((best, next) => (next.distance < best.distance ? next : best))
}
