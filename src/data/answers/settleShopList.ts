import type { ShopList, ShoppingCenter } from '../records/shoppingCenter'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'
import { textOf } from './textOf'

export const settleShops = listWith(
  settler<ShoppingCenter>({ city_id: numberOf, is_atelier: textOf, latitude: numberOf, longitude: numberOf }),
)

export const settleShopList = settler<ShopList>({
  cityMap: listWith(settler<ShopList['cityMap'][number]>({ citiNames: listOf })),
  shoppingCenters: settleShops,
})
