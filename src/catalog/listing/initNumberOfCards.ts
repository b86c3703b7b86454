import { safeJsonParse } from '@/core/safeJsonParse'
import { cardsInRow } from '@/data/modules/category/categoryViews'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import type { Store } from '@/data/store'
import { fitNumberOfCards, getCardsPerRow } from '../bars/cardsPerRow'

/** A phone has as many cards in a row as the customer chose there; a wide screen, as many as the category asks for. */
export async function initNumberOfCards({ state, getters, dispatch }: Store, category = state.category.current) {
  const number = getters['client-device/isMobile']
    ? fitNumberOfCards(getCardsPerRow(true, true), safeJsonParse(keyValueStorage.getItem('currentNumberOfCards')))
    : category?.grid_cols || cardsInRow.desktop
  await dispatch('category/setSelectedNumberOfCards', { number, skipUpdateCookie: true })
}
