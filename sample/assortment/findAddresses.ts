/*
 * Turns a typed address into at most ten suggestions, built from the known places and one list of
 * streets shared by all of them. The text is cut into lower-case words, which are parted into
 * numbers and names. For each place, the names lose the words that match its title and then its
 * region, and those left over must match a street.
 */
import { type Place, places } from './cities'

const streets = [
  ['ул', 'Тверская'],
  ['ул', 'Ленина'],
  ['ул', 'Садовая'],
  ['ул', 'Советская'],
  ['ул', 'Пушкина'],
  ['ул', 'Гагарина'],
  ['ул', 'Лесная'],
  ['ул', 'Новая'],
  ['ул', 'Большая Дмитровка'],
  ['пр-кт', 'Победы'],
  ['пр-кт', 'Мира'],
  ['пр-кт', 'Невский'],
  ['наб', 'Речная'],
  ['пер', 'Школьный'],
  ['б-р', 'Цветной'],
]
/**
 * Matched against whole words, so "д" is dropped while "дмитровка" stays.
 */
const kinds =
  /^(г|город|обл|область|респ|ул|улица|пр|пр-кт|проспект|наб|набережная|пер|переулок|б-р|бульвар|д|дом|кв|квартира)$/

/**
 * Suggestions for a typed address: places, or streets in the typed place. If none is typed, streets in the customer's
 * own.
 */
export function findAddresses(term: string, home: string) {
  const typed =
    term
      .toLowerCase()
      .replaceAll('ё', 'е')
      .match(/[а-яa-z0-9/-]+/g) ?? []
  const words = typed.filter(word => !kinds.test(word))
  // "Казань, ул. Пушкина, д. 10/2, кв. 5" leaves "10/2" as the house and "5" as the flat. Order
  // alone decides, and further numbers are ignored.
  const [house, flat] = words.filter(word => /^\d/.test(word))
  const names = words.filter(word => !/^\d/.test(word))
  if (!names.length) return []

  const found = places.flatMap(place => {
    const street = without(names, place.title)
    const isNamed = street.length < names.length
    // The region counts only once the title has matched, so a region typed alone does not bring up
    // its cities.
    const rest = isNamed ? without(street, place.region) : street
    if (isNamed && !rest.length) return house ? [] : [{ isNamed, answer: suggestion(place) }]
    if (!isNamed && place.title !== home) return []
    return streets
      .filter(([, name]) => !without(rest, name).length)
      .map(([kind, name]) => ({ isNamed, answer: suggestion(place, kind, name, house, flat) }))
  })
  // "Нов" begins both Новгород and the street Новая: the place that was typed outranks a street at
  // home.
  return found
    .sort((a, b) => Number(b.isNamed) - Number(a.isNamed))
    .slice(0, 10)
    .map(({ answer }) => answer)
}

/** The words with which no word of the name begins. */
function without(words: string[], name: string) {
  const parts = name.toLowerCase().replaceAll('ё', 'е').split(/[ -]/)
  return words.filter(word => !word.split('-').every(piece => parts.some(part => part.startsWith(piece))))
}

function suggestion(place: Place, kind?: string, street?: string, house?: string, flat?: string) {
  const city = `г ${place.title}`
  const address = [
    ...(place.region === city ? [] : [place.region]),
    city,
    street && `${kind} ${street}`,
    house && `д ${house}`,
    flat && `кв ${flat}`,
  ].filter(part => part)
  return {
    value: address.join(', '),
    unrestricted_value: address.join(', '),
    data: {
      region_with_type: place.region,
      city: place.title,
      city_with_type: city,
      city_district: null,
      settlement: null,
      settlement_with_type: null,
      street: street ?? null,
      street_with_type: street ? `${kind} ${street}` : null,
      house_type: house ? 'д' : null,
      house: house ?? null,
      block_type: null,
      block: null,
      flat_type: flat ? 'кв' : null,
      flat: flat ?? null,
      fias_level: flat ? '9' : house ? '8' : street ? '7' : place.region === city ? '1' : '4',
      geo_lat: String(place.latitude),
      geo_lon: String(place.longitude),
    },
  }
}
