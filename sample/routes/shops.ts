/*
 * Lists the shops, finds one by its code and tells how a city can be served. Everything is
 * computed from the shop list, the delivery terms and the partner points on each request, and
 * nothing is stored.
 */
import type { DeliveryMethodInfo, DeliveryMethods } from '@/data/records/delivery'
import type { ShopList } from '@/data/records/shoppingCenter'
import type { Answers, Call } from '../answers'
import { shops } from '../assortment/shops'
import { placeTerms } from '../checkout/deliveryTerms'
import { partnerPoints } from '../checkout/partnerPoints'

/** Without a point nobody can pick anything up. */
const atPoints = (terms: Omit<DeliveryMethodInfo, 'points'>, points: DeliveryMethodInfo['points']) => ({
  ...terms,
  is_available: terms.is_available && points.length > 0,
  points,
})

/**
 * In the shipping answer both kinds of pickup start from the same terms and differ in their
 * points, so one may be available without the other. The courier bypasses atPoints, whose rule
 * would make it unavailable for having no points.
 */
export const shopList: Answers = {
  'POST /api/ext/bx-shopping-centers/load-shopping-centers': ({
    body,
  }: Call<{ city?: string; size?: number }>): ShopList => {
    // No city, or an empty one, means all shops. The size limit applies after the filter, and the
    // city map is built from what remains.
    const found = shops.filter(({ city }) => !body.city || city === body.city).slice(0, body.size ?? 200)
    const cities = [...new Set(found.map(({ city }) => city))].sort((a, b) => a.localeCompare(b, 'ru'))
    // A set keeps the order of insertion, so the letters follow the sorted cities.
    const letters = [...new Set(cities.map(([letter]) => letter))]
    return {
      cityMap: letters.map(firstChar => ({ firstChar, citiNames: cities.filter(city => city.startsWith(firstChar)) })),
      shoppingCenters: found,
    }
  },
  'POST /api/ext/bx-shopping-centers/shop-list': ({ body }: Call<{ shopId: string }>) =>
    shops.filter(({ source_code }) => source_code === body.shopId.toUpperCase()),

  'POST /api/ext/bx-shopping-centers/city-shipping-info': ({ body }: Call<{ city: string }>): DeliveryMethods => ({
    courier: { ...placeTerms(body.city, 'courier'), points: [] },
    vl_pickup: atPoints(
      placeTerms(body.city, 'pickup'),
      shops.filter(({ city }) => city === body.city),
    ),
    tk_pickup: atPoints(placeTerms(body.city, 'pickup'), partnerPoints(body.city)),
  }),

  'GET /api/ext/bx-widget/podeli-widget-state': () => ({ isEnabled: true, minLimit: 3000, maxLimit: 60000 }),
}
