import { setTrackerContactId } from '@/analytics/trackers'
import { getApplication } from '@/core/application'
import { customerAttribute } from '../../customerAttribute'
import type { Customer } from '../../records/customer'
import { forgetCartToken } from '../../storage/tokens'
import { contactIdAttribute } from '../../storage/userKeys'
import type { Store } from '../../store'
import { restoreTabCopies } from '../vl-checkout/checkoutCache'
import { logUserError } from './logUserError'

/** Signs in whom the server has let in: their token first, so that all that follows is asked in their name. */
export async function processLoginResult({ state, commit, dispatch }: Store, customer: Customer) {
  // Wait for the app's start, or it would mix this customer up with the one of the stored session.
  await dispatch('user/startSession')
  const token = customer.extension_attributes?.login_token
  forgetCartToken() // a guest's lines are in the customer's own cart now
  commit('user/SET_USER_TOKEN', token)
  if (token && state.config.isMobileApp) {
    // If this fails, the shell gets the token at its next start; the sign-in goes on.
    await import('@/native/saveUserTokenToPreferences')
      .then(({ saveUserTokenToPreferences }) => saveUserTokenToPreferences(token))
      .catch(failure => void logUserError(failure, 'Ошибка сохранения токена в приложении', 'processLoginResult'))
  }
  const { customerId, works } = getApplication().interrupted ?? {}
  const copies = works?.get('checkout')
  if (copies && customerId === customer.id) restoreTabCopies(copies as Map<string, string>)
  await dispatch('user/userInfoLoaded', customer)
  await dispatch('user/setUserRedemption', customer)
  dispatch('user/sendTokenToServer')
  dispatch('wishlist/load', {}) // what a guest has liked moves to the customer's own list
  const contactId = customerAttribute(customer, contactIdAttribute)
  if (contactId) setTrackerContactId(contactId)
}
