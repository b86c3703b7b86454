import type {
  PaymentMethod,
  PickupAvailability,
  ShippingMethodEstimate,
  ShippingTimeChoice,
} from '@/data/records/checkout'
import type { DeliveryMethodInfo, DeliveryPriceRow } from '@/data/records/delivery'
import { cities, daysTo, nearestCity, places } from '../assortment/cities'
import { dayAhead } from '../assortment/products'

export type DeliveryKind = 'courier' | 'pickup'

interface Band {
  /** It is for orders from this sum on, in roubles. */
  from: number
  /** Null if nothing is delivered. */
  price: Record<DeliveryKind, number> | null
  isPaidOnReceipt?: boolean
}

/** Districts with the same terms. Those that are in no list belong to the second group. */
const groups: { districts: number[]; bands: Band[] }[] = [
  { districts: [525, 526], bands: bands(199, 149, 5000, 50_000) },
  { districts: [], bands: bands(299, 249, 5000, 30_000) },
  { districts: [520, 542], bands: bands(249, 199, 5000, 50_000) },
  {
    districts: [486, 487, 504, 512, 517, 531, 532, 553, 555, 560],
    bands: [
      { from: 0, price: null },
      { from: 3000, price: { courier: 499, pickup: 449 } },
      ...bands(499, 449, 8000, 30_000).slice(2),
    ],
  },
]

/** Small orders and large ones can't be paid on receipt. */
function bands(courier: number, pickup: number, freeFrom: number, paidAtOnceFrom: number): Band[] {
  const price = { courier, pickup }
  const free = { courier: 0, pickup: 0 }
  return [
    { from: 0, price },
    { from: 3000, price, isPaidOnReceipt: true },
    { from: freeFrom, price: free, isPaidOnReceipt: true },
    { from: paidAtOnceFrom, price: free },
  ]
}

/** Towns belong to the nearest city that we serve. */
function districtOf(title: string) {
  const place = places.find(place => place.title === title)
  const city = cities.find(city => city.title === title)
  return (city ?? (place && nearestCity(place.latitude, place.longitude).city))?.district_id
}

function groupOf(city: string) {
  const district = districtOf(city)
  return groups.find(({ districts }) => districts.includes(district ?? 0)) ?? groups[1]
}
const bandFor = (city: string, sum: number) => groupOf(city).bands.findLast(({ from }) => sum >= from)!

/** The terms for a place, as the page about delivery shows them. */
export function placeTerms(city: string, kind: DeliveryKind): Omit<DeliveryMethodInfo, 'points'> {
  const bands = groupOf(city).bands
  const prices = bands.flatMap(({ from, price, isPaidOnReceipt }, index): DeliveryPriceRow[] => {
    const sum = { cart_total_amount_from: from, cart_total_amount_to: bands[index + 1] && bands[index + 1].from - 1 }
    return [
      { ...sum, payment_type: 'prepayment', delivery_price: price ? '0' : '-1' },
      { ...sum, payment_type: 'payment_on_delivery', delivery_price: isPaidOnReceipt ? String(price![kind]) : '-1' },
    ]
  })
  const min_delivery_date = daysTo(city)
  const max_delivery_date = min_delivery_date + (kind === 'courier' ? 1 : 3)
  return { is_available: places.some(({ title }) => title === city), min_delivery_date, max_delivery_date, prices }
}

/** Free if paid at once. Undefined if nothing is delivered. */
export function deliveryPrice(city: string, kind: DeliveryKind, sum: number, paymentMethod?: string) {
  const { price, isPaidOnReceipt } = bandFor(city, sum)
  if (price) return isPaidOnReceipt && paymentMethod !== 'rbs' ? price[kind] : 0
}

export function paymentMethods(city: string, sum: number): PaymentMethod[] {
  const { price, isPaidOnReceipt } = bandFor(city, sum)
  return [
    ...(price ? [{ code: 'rbs', title: 'Картой на сайте', description: 'Оплата на странице банка' }] : []),
    ...(isPaidOnReceipt
      ? [{ code: 'cashondelivery', title: 'При получении', description: 'Картой или наличными' }]
      : []),
  ]
}

const hours = ['10:00–14:00', '14:00–18:00', '18:00–22:00']

/** Days and hours at which a courier can come; some warehouses need a day more. */
const slotsFor = (now: number, city: string, extraDays: number) =>
  Array.from({ length: 5 }, (_, index) => ({
    date: dayAhead(daysTo(city) + extraDays + index, now).slice(0, 10),
    intervals: hours,
  }))

export const isOffered = (now: number, slot: ShippingTimeChoice | undefined, city: string, extraDays = 0) =>
  slotsFor(now, city, extraDays).some(
    ({ date, intervals }) => date === slot?.delivery_date && intervals.includes(slot.delivery_time_interval),
  )

interface MethodsQuestion {
  now: number
  city: string
  sum: number
  extraDays?: number
  /** With the days on which a courier can come. */
  withSlots?: boolean
  /** How the order can be handed over at the point. */
  availability: PickupAvailability[]
}

/** Courier and pickup, even if one of them is impossible. */
export function methodsFor({
  now,
  city,
  sum,
  extraDays = 0,
  withSlots,
  availability,
}: MethodsQuestion): ShippingMethodEstimate[] {
  const first = daysTo(city) + extraDays
  const method = (kind: DeliveryKind, code: string, title: string, last: number): ShippingMethodEstimate => {
    const price = deliveryPrice(city, kind, sum)
    return {
      carrier_code: code,
      method_code: code,
      method_title: title,
      extension_attributes: {
        method_description: price ? `${price} ₽` : 'Бесплатно',
        ...(price === undefined && { city_error: 'Заказ на такую сумму сюда не доставляется' }),
        min_delivery_date: first,
        max_delivery_date: last,
        available_options: [],
        delivery_days: kind === 'courier' && withSlots ? slotsFor(now, city, extraDays) : [],
        availability: kind === 'pickup' ? availability : [],
      },
    }
  }
  return [
    method('courier', 'vlcarrier', 'Курьером', first + 1),
    method('pickup', 'generalpickup', 'Самовывоз', first + 3),
  ]
}
