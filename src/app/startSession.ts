import { deviceStorage } from '@/core/deviceStorage'
import type { Store } from '@/data/store'

/**
 * Session, cart and wishlist leave keys on the device; without any, the visitor is new. The phone app also has to ask
 * its shell.
 */
const isNewcomer = ({ state: { config } }: Store) =>
  !config.isMobileApp && !deviceStorage.keys().some(key => /shop\/(user|carts|checkout|wishlist)\//.test(key))

/** Finds out who the customer is. By then, the page has woken. */
export async function startSession(store: Store) {
  if (isNewcomer(store)) return startFirstSession(store)
  const [{ UserSessionStarter }] = await Promise.all([import('./UserSessionStarter'), store.need('user')])
  await new UserSessionStarter(store).startUserSession()
}

/** Puts the store into the same state as a start without token, cart and wishlist would. */
function startFirstSession({ commit }: Store) {
  commit('user/START_SESSION')
  commit('user/LOCAL_DATA_LOADED', true)
  commit('wishlist/wishlist/SET_WISHLIST_LOADING', false)
  commit('basket/setIsLoading', false)
  commit('basket/updIsInitedShortCart', true)
  commit('user/UPD_USER_SESSION_STATUS', true)
}
