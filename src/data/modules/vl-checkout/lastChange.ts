import { deviceStorage } from '@/core/deviceStorage'
import type { Store } from '../../store'
import { checkoutOf } from './checkoutOf'

// Several tabs may have the same checkout, while the storefront keeps only what it was told last. So each change leaves
// a mark on the device, and each page remembers its own last one.

const key = 'shop/checkout/last-change'

/** Whether another tab may have changed the order, so that it isn't what this page shows. */
export function isChangedElsewhere({ state }: Store) {
  const { lastChange } = checkoutOf(state)
  return !!lastChange && deviceStorage.getItem(key) !== lastChange
}

/** To be called before a part of the order is sent: where it goes, when, or how it is paid. */
export function noteChange(store: Store) {
  const isBehind = isChangedElsewhere(store)
  const mark = String(Math.random())
  deviceStorage.setItem(key, mark)
  // The other parts are still those of the other tab, until this page sends all again.
  if (!isBehind) store.commit('vl-checkout//SET_LAST_CHANGE', mark)
}
