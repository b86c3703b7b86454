import type { ShopList, ShoppingCenter } from '../records/shoppingCenter'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'
import { textOf } from './textOf'

export const settleShops = listWith(
  settler<ShoppingCenter>({
    name: plainText,
    address: plainText,
    schedule: plainText,
    city_id: numberOf,
    is_atelier: textOf,
    latitude: numberOf,
    longitude: numberOf,
  }),
)

export const settleShopList = settler<ShopList>({
  cityMap: listWith(settler<ShopList['cityMap'][number]>({ citiNames: listOf })),
  shoppingCenters: settleShops,
})
