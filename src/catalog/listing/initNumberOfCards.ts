import { safeJsonParse } from '@/core/safeJsonParse'
import { cardsInRow } from '@/data/modules/category/categoryViews'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import type { Store } from '@/data/store'

/** As many cards in a row as the customer chose on this kind of device, or else as the category asks for. */
export async function initNumberOfCards({ state, getters, dispatch }: Store) {
  const isMobile = getters['client-device/isMobile']
  const saved = safeJsonParse<number>(keyValueStorage.getItem('currentNumberOfCards'))
  // Two are a phone's choice, too: on a wide screen they would be huge.
  const isFitting = saved && (isMobile ? [1, 2] : [3, 4]).includes(saved)
  const usual = isMobile ? cardsInRow.phone : state.category.current?.grid_cols || cardsInRow.desktop
  const number = isFitting ? saved : usual
  await dispatch('category/setSelectedNumberOfCards', { number, skipUpdateCookie: true })
}
