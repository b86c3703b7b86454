import { getStore } from '@/core/application'
import { createCollection } from './createCollection'
import { keyValueStorage } from './keyValueStorage'
import { logUserError } from './logUserError'
import { forgetSisterShop } from './sisterShopVisit'
import { forgetCartToken, readCartNumber, saveUserToken } from './tokens'

/**
 * Takes from this device what it keeps of the customer, at once: who then reloads or closes the page has left. Lists
 * under the customer's number stay, and wait for their next sign-in; so does a guest's cart, for whoever signs in next.
 */
export async function forgetCustomer() {
  saveUserToken('')
  if (readCartNumber()) forgetCartToken()
  createCollection('user').removeItem('current-user')
  createCollection('checkout').clear()
  keyValueStorage.removeItem('userIdForDimension')
  forgetSisterShop()
  if (getStore().state.config.isMobileApp) await forgetTokenInShell()
}

/** Native code of the shell would go on as this customer. */
const forgetTokenInShell = () =>
  import('@/native/saveUserTokenToPreferences')
    .then(({ saveUserTokenToPreferences }) => saveUserTokenToPreferences(''))
    .catch(failure => void logUserError(failure, 'Ошибка при выходе из аккаунта', 'logout'))
