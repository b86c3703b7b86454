import { getStore } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { forgetSisterShop } from '../../sisterShopVisit'
import { createCollection } from '../../storage/createCollection'
import { keyValueStorage } from '../../storage/keyValueStorage'
import { forgetCartToken, readCartNumber, readKeptUserToken, saveUserToken } from '../../storage/tokens'
import { lastSearchKey, searchHistoryKey } from '../../storage/userKeys'
import { emptyCheckoutCache } from '../vl-checkout/checkoutCache'
import { logUserError } from './logUserError'

/**
 * Removes what this device keeps of the customer, at once: the page may be closed right after. Lists under the
 * customer's number stay for their next sign-in, and a guest's cart for whoever signs in next.
 */
export async function forgetCustomer() {
  // Without a token these are a guest's, who keeps them.
  if (readKeptUserToken()) {
    for (const key of [lastSearchKey, searchHistoryKey]) deviceStorage.removeItem(key)
    forgetSisterShop()
  }
  saveUserToken('')
  if (readCartNumber()) forgetCartToken()
  createCollection('user').removeItem('current-user')
  emptyCheckoutCache()
  // An attempt to pay an order is noted under the order's number, with that number as the value.
  for (const key of deviceStorage.keys()) if (deviceStorage.getItem(key) === key) deviceStorage.removeItem(key)
  keyValueStorage.removeItem('userIdForDimension')
  if (getStore().state.config.isMobileApp) await forgetTokenInShell()
}

/** Otherwise native code of the shell would go on as this customer. */
const forgetTokenInShell = () =>
  import('@/native/saveUserTokenToPreferences')
    .then(({ saveUserTokenToPreferences }) => saveUserTokenToPreferences(''))
    .catch(failure => void logUserError(failure, 'Ошибка при выходе из аккаунта', 'logout'))
