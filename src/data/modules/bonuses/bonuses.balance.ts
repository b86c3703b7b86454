/*
 * Refreshes the customer's balance in the store, with a loading flag raised around the request.
 * The answer is normalized before it is stored, and a failure is logged and thrown on, leaving the
 * earlier balance in place.
 */
import { normalizeBalance } from '../../answers/normalizeBonuses'
import { getTaskClient } from '../../clients/client'
import { bonuses } from '../../endpoints/bonuses'
import type { Store } from '../../store'
import { logBonusesError } from './logBonusesError'
import { getClientId, headersFor } from './loyaltyClient'

/** The customer's bonus roubles, and when they end. */
export async function updateUserBonusInfo({ state, commit }: Store) {
  const clientId = getClientId(state)
  // Leaves before the flag is raised, so there is nothing to lower.
  if (!state.bonuses!.isBonusesAvailable || !clientId) return
  commit('bonuses/UPD_STATUS_LOADING_BONUSES', true)
  try {
    const options = { headers: headersFor(clientId) }
    commit('bonuses/UPDATE_USER_INFO', normalizeBalance(await getTaskClient().get(bonuses.user_info, options)))
  } catch (failure) {
    const prefix = 'Ошибка обновления информации о бонусах у пользователя'
    throw logBonusesError(failure, prefix, 'updateUserBonusInfo', state)
  } finally {
    // Runs after a failure too, or the flag would stay raised.
    commit('bonuses/UPD_STATUS_LOADING_BONUSES', false)
  }
}
