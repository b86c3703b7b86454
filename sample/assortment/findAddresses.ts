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
  ['ул', 'Мира'],
  ['ул', 'Большая Дмитровка'],
  ['пр-кт', 'Победы'],
  ['пр-кт', 'Мира'],
  ['пр-кт', 'Невский'],
  ['наб', 'Речная'],
  ['пер', 'Школьный'],
  ['б-р', 'Цветной'],
]
const kinds =
  /^(г|город|обл|область|респ|ул|улица|пр|пр-кт|проспект|наб|набережная|пер|переулок|б-р|бульвар|д|дом|кв|квартира)$/

/** Address suggestions for a typed text: places first, then streets, houses and flats as the text names them. */
export function findAddresses(term: string, home: string) {
  const words =
    term
      .toLowerCase()
      .replaceAll('ё', 'е')
      .match(/[а-яa-z0-9-]+/g)
      ?.filter(word => !kinds.test(word)) ?? []
  const numbers = words.filter(word => /^\d/.test(word))
  const names = words.filter(word => !/^\d/.test(word))
  if (!names.length) return []

  const named = places.filter(({ title, region }) => {
    const rest = without(names, title)
    return rest.length < names.length && (!rest.length || without(rest, region).length === 0)
  })
  if (named.length && !numbers.length) return named.map(place => suggestion(place)).slice(0, 10)

  const answers = [
    ...places.filter(({ title }) => title === home),
    ...places.filter(({ title }) => title !== home),
  ].flatMap(place => {
    const rest = without(without(names, place.title), place.region)
    const isNamed = rest.length < names.length
    if (!rest.length || (!isNamed && place.title !== home)) return []
    return streets
      .filter(([, street]) => !without(rest, street).length)
      .map(([kind, street]) => ({ isNamed, answer: suggestion(place, kind, street, ...numbers) }))
  })
  return [...answers.filter(({ isNamed }) => isNamed), ...answers.filter(({ isNamed }) => !isNamed)]
    .map(({ answer }) => answer)
    .slice(0, 10)
}

/** The words that are no beginning of a word of the name. */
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
      city_district: house ? 'Центральный' : null,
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
