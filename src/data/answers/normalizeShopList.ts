/*
 * Turns the answer about shops into two dependable lists: cities grouped for choosing, and the
 * shops themselves. Missing names and addresses become empty texts.
 */
import type { ShopList, ShoppingCenter } from '../records/shoppingCenter'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { normalizer } from './normalizer'
import { normalizeServices } from './normalizeServices'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { textOf } from './textOf'

/**
 * Coordinates go through `numberOf`, so a shop sent without them stands at 0, 0 instead of having
 * none.
 */
export const normalizeShops = listWith(
  normalizer<ShoppingCenter>({
    name: plainText,
    street: plainTextIfAny,
    station: plainTextIfAny,
    address: plainText,
    schedule: plainText,
    city_id: numberOf,
    is_atelier: textOf,
    available_options: ifSent(normalizeServices),
    latitude: numberOf,
    longitude: numberOf,
  }),
)

/**
 * A lone city name becomes a list of one: 'Москва' gives ['Москва'].
 */
export const normalizeShopList = normalizer<ShopList>({
  cityMap: listWith(normalizer<ShopList['cityMap'][number]>({ citiNames: listOf })),
  shoppingCenters: normalizeShops,
})
