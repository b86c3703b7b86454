import type { PickupPoint } from '@/data/records/checkout'

/** Whose points there are: a point is of a type when its `shipping_method` contains the key. */
export const availableMethods = ['vlpickup', 'ozonpickup', 'cdekpickup'] as const
export type CarrierType = (typeof availableMethods)[number]

export const isOfType = ({ shipping_method }: PickupPoint, type: CarrierType) => shipping_method.includes(type)

/** Words that say what kind of street it is, or come with many names. */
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

/** Whether the point is in that street, or at the station that is named like it. */
export function checkAddressConformity(point: PickupPoint | undefined, street: string) {
  if (!point || !street) return false
  const text = street.toLowerCase()
  const words = text.split(' ').filter(word => !streetStopWords.some(stopWord => stopWord.includes(word)))
  const isNamedIn = (place: string) => words.some(word => place.includes(word))
  const station = point.station?.toLowerCase()
  return (!!station && (text.includes(station) || isNamedIn(station))) || isNamedIn((point.address ?? '').toLowerCase())
}
