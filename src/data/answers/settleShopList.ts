/*
 * Brings shops into one form, as a bare list or together with the map of cities. `settleShops`
 * also serves the `points` of the delivery terms, so a change to a shop's fields shows there, too.
 */
import type { ShopList, ShoppingCenter } from '../records/shoppingCenter'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settler } from './settler'
import { settleServices } from './settleServices'
import { textOf } from './textOf'

/**
 * A shop that was sent without `available_options` stays without them, which differs from a shop
 * with an empty list.
 */
export const settleShops = listWith(
  settler<ShoppingCenter>({
    name: plainText,
    street: plainTextIfAny,
    station: plainTextIfAny,
    address: plainText,
    schedule: plainText,
    city_id: numberOf,
    is_atelier: textOf,
    available_options: ifSent(settleServices),
    latitude: numberOf,
    longitude: numberOf,
  }),
)

export const settleShopList = settler<ShopList>({
  cityMap: listWith(settler<ShopList['cityMap'][number]>({ citiNames: listOf })),
  shoppingCenters: settleShops,
})
