import type { PickupPoint } from '@/data/records/checkout'

/** The companies that run points. A point belongs to one if its `shipping_method` contains the key. */
export const availableMethods = ['vlpickup', 'ozonpickup', 'cdekpickup'] as const
export type CarrierType = (typeof availableMethods)[number]

export const isOfType = ({ shipping_method }: PickupPoint, type: CarrierType) => shipping_method.includes(type)

/** Words for kinds of streets, or words that many names contain. */
const streetStopWords = [
  'большая',
  'малая',
  'м.',
  'ст.',
  'ул.',
  'б-р',
  'пер.',
  'пр-т',
  'пл.',
  'ш.',
  'р-н',
  'метро',
  'станция',
  'улица',
  'бульвар',
  'переулок',
  'проспект',
  'площадь',
  'шоссе',
  'район',
]

/** Whether the point's address, or the station near it, has the street's name. */
export function checkAddressConformity(point: PickupPoint | undefined, street: string) {
  if (!point || !street) return false
  const text = street.toLowerCase()
  const words = text.split(' ').filter(word => !streetStopWords.some(stopWord => stopWord.includes(word)))
  const isNamedIn = (place: string) => words.some(word => place.includes(word))
  const station = point.station?.toLowerCase()
  return (!!station && (text.includes(station) || isNamedIn(station))) || isNamedIn((point.address ?? '').toLowerCase())
}
