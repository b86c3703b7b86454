import { deviceStorage } from '@/core/deviceStorage'
import type { Store } from '@/data/store'

/** Session, cart and wishlist leave keys on the device. The phone app also has its shell to ask. */
const isNewcomer = ({ state: { config } }: Store) =>
  !config.isMobileApp && !deviceStorage.keys().some(key => /shop\/(user|carts|checkout|wishlist)\//.test(key))

/** Finds out who the customer is; the page is alive by then. */
export async function startSession(store: Store) {
  if (isNewcomer(store)) return startFirstSession(store)
  const [{ UserSessionStarter }] = await Promise.all([import('./UserSessionStarter'), store.need('user')])
  await new UserSessionStarter(store).startUserSession()
}

/** Puts the store into the state that a start without token, cart and wishlist ends with. */
function startFirstSession({ commit }: Store) {
  commit('user/START_SESSION')
  commit('user/LOCAL_DATA_LOADED', true)
  commit('wishlist/wishlist/SET_WISHLIST_LOADING', false)
  commit('basket/setIsLoading', false)
  commit('basket/updIsInitedShortCart', true)
  commit('user/UPD_USER_SESSION_STATUS', true)
}
