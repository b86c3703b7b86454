import type { PickupPoint } from '@/data/records/checkout'
import { cities, places } from '../assortment/cities'

const partners = ['Посылка рядом', 'Быстрый ящик']
const streets = ['ул Ленина', 'ул Садовая', 'пр-кт Мира', 'ул Гагарина', 'ул Советская', 'пр-кт Победы']

/** Partners hand orders over in our cities; in a small town one of them does, or none. */
export function partnerPoints(city: string): PickupPoint[] {
  const place = places.find(({ title }) => title === city)
  if (!place) return []
  const number = places.indexOf(place)
  const count = cities.some(({ title }) => title === city) ? streets.length : number % 3 && 1
  return streets.slice(0, count).map((street, index) => {
    const partner = index % 2
    return {
      source_code: `partner-${number}-${index}`,
      shipping_method: `partner${partner + 1}_pickup`,
      name: `${partner ? 'Постамат' : 'Пункт выдачи'} «${partners[partner]}»`,
      address: `${street}, ${index * 7 + 3}`,
      city,
      region: place.region,
      region_id: number,
      country_id: 'RU',
      postcode: '',
      schedule: partner ? 'Круглосуточно' : 'Пн–Пт 9:00–21:00, Сб–Вс 10:00–19:00',
      available_options: [],
      latitude: place.latitude + Math.sin(index * 2) * 0.03,
      longitude: place.longitude + Math.cos(index * 2) * 0.05,
    }
  })
}
