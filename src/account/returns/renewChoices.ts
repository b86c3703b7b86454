import type { ReturnItemSelection } from '@/data/records/return'
import type { Store } from '@/data/store'

/**
 * Loads what can be returned, and takes the rest out of a begun return: it was returned in another tab, or is too old by
 * now. Gives what the customer has to be told about that, empty if nothing was taken out.
 */
export async function renewChoices({ state, dispatch }: Store): Promise<string> {
  await dispatch('returns/getOrderReturnForm')
  const { returnsData, chosenReturnOrder: chosen, productList } = state.returns!
  const order = Object.values(returnsData.orders).find(({ entity_id }) => entity_id === chosen?.entity_id)
  const isOffered = ({ item_id }: ReturnItemSelection) => order?.items.some(item => item.item_id === item_id)
  const left = productList.filter(isOffered)
  await dispatch('returns/setProductList', left)
  await dispatch('returns/setReturnOrder', order ?? null)
  if (chosen && !order) return `Вещи из заказа № ${chosen.increment_id} уже нельзя вернуть`
  return left.length < productList.length ? 'Некоторые из выбранных вещей уже нельзя вернуть' : ''
}
