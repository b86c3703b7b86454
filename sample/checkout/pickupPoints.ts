import type { PickupAddressPayload, PickupAvailability, PickupPoint } from '@/data/records/checkout'
import { Refusal } from '../answers'
import { places } from '../assortment/cities'
import { shops } from '../assortment/shops'
import type { CartLine } from '../cart/carts'
import { findSize } from '../cart/stock'
import type { Shop } from '../Shop'
import { partnerPoints } from './partnerPoints'

const ownPoints = shops.map((shop): PickupPoint => {
  const { source_code, name, address, city, station, schedule } = shop
  const position = { latitude: Number(shop.latitude), longitude: Number(shop.longitude) }
  const region = places.find(({ title }) => title === city)?.region ?? city
  const place = { region, region_id: shop.city_id, country_id: 'RU', postcode: '' }
  const own = { shipping_method: 'vlpickup_vlpickup', is_dressing_room: true, available_options: [] }
  return { source_code, name, address, city, station, schedule, ...position, ...place, ...own }
})
const points = [...ownPoints, ...places.flatMap(({ title }) => partnerPoints(title))]

export const pickupPointsOf = (title: string) => points.filter(({ city }) => city === title)

export function findPoint({ custom_attributes }: PickupAddressPayload) {
  const code = custom_attributes.find(({ attribute_code }) => attribute_code === 'terminal_id')?.value
  const point = points.find(({ source_code }) => source_code === code)
  if (!point) throw new Refusal('Этот пункт больше не выдаёт заказы. Выберите другой')
  return point
}

/** How many pieces of a size a shop has, if any. */
const piecesInShop = 2

/**
 * How a point can hand over these lines. Partners, and the first shop of each city, get all of them from the warehouse;
 * that shop may have some at once. Other shops hand over only what they have.
 */
export function handOvers(shop: Shop, point: PickupPoint | undefined, lines: CartLine[]): PickupAvailability[] {
  const all = lines.map(({ id, qty }) => ({ item_id: id, qty_available: qty }))
  const brought = { code: 'pvz', items: all }
  if (!ownPoints.some(({ source_code }) => source_code === point?.source_code)) return [brought]
  const here = lines.flatMap(({ id, qty, productId }) => {
    const isHere = findSize(shop, productId).size.inShops.includes(point!.source_code)
    return isHere ? [{ item_id: id, qty_available: Math.min(qty, piecesInShop) }] : []
  })
  if (point!.source_code.endsWith('01')) return here.length ? [brought, { code: 'today', items: here }] : [brought]
  // An empty list would mean that nothing is missing.
  const nothing = all.map(({ item_id }) => ({ item_id, qty_available: 0 }))
  return [{ code: 'pvz', items: here.length ? here : nothing }]
}
