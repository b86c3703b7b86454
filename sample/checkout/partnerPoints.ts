/*
 * Derives a town's pickup points from its position in `places`, without chance or stored state, so
 * the same town gets the same points each time. Reordering that list changes the codes, and in
 * small towns also whether there is a point.
 */
import type { PickupPoint } from '@/data/records/checkout'
import { cities, places } from '../assortment/cities'

const partners = [
  {
    name: 'Пункт выдачи CDEK',
    shipping_method: 'cdekpickup_cdekpickup',
    schedule: 'Пн–Пт 9:00–21:00, Сб–Вс 10:00–19:00',
  },
  { name: 'Постамат OZON', shipping_method: 'ozonpickup_ozonpickup', schedule: 'Круглосуточно' },
]
const streets = ['ул Ленина', 'ул Садовая', 'пр-кт Мира', 'ул Гагарина', 'ул Советская', 'пр-кт Победы']

/** Partners' pickup points: several in our cities, one or none in small towns. */
export function partnerPoints(city: string): PickupPoint[] {
  const place = places.find(({ title }) => title === city)
  if (!place) return []
  const number = places.indexOf(place)
  // For a small town, a position divisible by 3 gives 0 and thus no point, as with 6; position 7
  // gives 1.
  const count = cities.some(({ title }) => title === city) ? streets.length : number % 3 && 1
  return streets.slice(0, count).map((street, index) => {
    return {
      source_code: `partner-${number}-${index}`,
      ...partners[index % 2],
      address: `${street}, ${index * 7 + 3}`,
      city,
      region: place.region,
      region_id: number,
      country_id: 'RU',
      postcode: '',
      available_options: [
        { code: 'card', text: 'Оплата картой', image: '', sort: 2 },
        { code: 'fitting', text: 'Примерка', image: '', sort: 1 },
      ],
      latitude: place.latitude + Math.sin(index * 2) * 0.03,
      longitude: place.longitude + Math.cos(index * 2) * 0.05,
    }
  })
}
