import type { ShoppingCenter } from '@/data/records/shoppingCenter'

export interface ShopChoice {
  cityId: number
  /** Also finds stations whose names contain this text. */
  station: string
  /** Searched for in the names of shops and stations; one matching word is enough. */
  words: string
  withStudio: boolean
}

export const hasStudio = ({ is_atelier }: Pick<ShoppingCenter, 'is_atelier'>) => is_atelier.includes('1')

const lower = (text = '') => text.toLowerCase()

function fitsWords(words: string, { name, station }: ShoppingCenter) {
  const pieces = lower(words).split(' ').filter(Boolean)
  return !pieces.length || pieces.some(word => lower(name).includes(word) || lower(station).includes(word))
}

export const filterShops = (shops: ShoppingCenter[], { cityId, station, words, withStudio }: ShopChoice) =>
  shops.filter(
    shop =>
      shop.source_code &&
      (!withStudio || hasStudio(shop)) &&
      cityId &&
      shop.city_id === cityId &&
      (!station || lower(shop.station).includes(lower(station))) &&
      fitsWords(words, shop),
  )

/** The metro stations near a city's shops, each of them once. */
export const stationsOf = (shops: ShoppingCenter[], city: string) => [
  ...new Set(shops.flatMap(shop => (lower(shop.city).includes(lower(city)) && shop.station) || []).sort()),
]
