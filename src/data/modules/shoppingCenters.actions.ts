import { normalizeShopList, normalizeShops } from '../answers/normalizeShopList'
import { getTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import { notify } from '../notify'
import type { ShopList } from '../records/shoppingCenter'
import type { Store } from '../store'

interface ShopQuery {
  size?: number
  /** Asks again although the list is there. */
  skipCache?: boolean
  /** A city's title: its shops are given and not kept. */
  city?: string
}

/** All shops of the chain, asked for once; or those of one city. */
export async function loadShoppingCenters(
  { state, commit }: Store,
  { size = 200, skipCache = false, city = '' }: ShopQuery = {},
): Promise<ShopList> {
  const { cityMap, shoppingCenters } = state.shoppingCenters!
  if (!skipCache && !city && shoppingCenters.length) return { cityMap, shoppingCenters }
  try {
    commit('shoppingCenters/shopping-centers/CHANGE_IS_LOADED', false)
    const list = normalizeShopList(
      await getTaskClient().post(
        state.config.shoppingCenters.loadEndpoint,
        { size, city },
        { isForEverybody: true, isRepeatable: true },
      ),
    )
    if (!city) commit('shoppingCenters/shopping-centers/LOAD_CENTERS', list)
    commit('shoppingCenters/shopping-centers/CHANGE_IS_LOADED', true)
    return list
  } catch (failure) {
    throw logShoppingCentersError(failure, 'Ошибка загрузки списка магазинов')
  }
}

/** The shops with this code; the customer is told when there are none. */
export async function searchAvailableShoppingCenter(_: Store, { shopId }: { shopId: string }) {
  try {
    const path = '/api/ext/bx-shopping-centers/shop-list'
    const options = { isForEverybody: true, isRepeatable: true }
    const shops = normalizeShops(await getTaskClient().post(path, { shopId }, options))
    if (!shops.length) {
      const message = 'По вашему запросу ничего не найдено. Попробуйте изменить критерии поиска.'
      await notify('warning', message, 'Не найдено ни одного магазина на странице магазинов')
    }
    return shops
  } catch (failure) {
    throw logShoppingCentersError(failure, 'Ошибка поиска списка магазинов')
  }
}

const logShoppingCentersError = (failure: unknown, prefix: string) =>
  logFailure(failure, `${prefix} :: `, ['shopping-centers', 'loadShoppingCenters'], { data: null })
