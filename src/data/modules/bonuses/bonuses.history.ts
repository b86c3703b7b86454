/*
 * Loads the bonus history in one request and keeps in the store how much of it is shown and which
 * entries are open. Showing more, opening and closing only commit to the store and ask the server
 * nothing.
 */
import { normalizeBonusHistory } from '../../answers/normalizeBonuses'
import { getTaskClient } from '../../clients/client'
import { bonuses } from '../../endpoints/bonuses'
import type { Store } from '../../store'
import { logBonusesError } from './logBonusesError'
import { getClientId, headersFor } from './loyaltyClient'

/** Loads the whole history. */
export async function updateUserBonusDetails({ state, commit }: Store) {
  const clientId = getClientId(state)
  // Only the customer's number is needed here; `isBonusesAvailable` is not looked at.
  if (!clientId) return
  try {
    // The version has to follow the spread, or a value from `headersFor` would replace it.
    const headers = { ...headersFor(clientId), 'callback-version': 'default' }
    commit(
      'bonuses/UPDATE_BONUS_DETAILS',
      normalizeBonusHistory(await getTaskClient().get(bonuses.bonus_details, { headers })),
    )
  } catch (failure) {
    const prefix = 'Ошибка обновления детализации бонусов пользователя'
    throw logBonusesError(failure, prefix, 'updateUserBonusDetails', state)
  }
}

/**
 * Adds to the current quantity: 10 shown entries become 20 with the default step.
 */
export const increaseUserBonusDetailsQuantity = ({ state, commit }: Store, step = 10) =>
  commit('bonuses/UPDATE_BONUS_DETAILS_QUANTITY', state.bonuses!.userBonusDetailsQuantity + step)

/**
 * Opening takes an entry's key but closing takes an index, so the two arguments are not
 * interchangeable.
 */
export const setOpenBonusDetails = ({ commit }: Store, key: string) =>
  commit('bonuses/ADD_BONUS_DETAILS_ITEM_TO_OPENED', key)
export const setCloseBonusDetails = ({ commit }: Store, index: number) =>
  commit('bonuses/REMOVE_BONUS_DETAILS_FROM_OPENED', index)

/** Shows the history from its beginning again: the first entries, all closed. */
export function setDefaultUserBonusDetailsView({ commit }: Store) {
  // Committed without a value, which leaves the starting quantity to the mutation.
  commit('bonuses/UPDATE_BONUS_DETAILS_QUANTITY')
  commit('bonuses/REMOVE_ALL_BONUS_DETAILS_FROM_OPENED')
}

/**
 * The view is reset along with the entries, so a history loaded later starts closed and from its
 * beginning.
 */
export function clearUserBonusDetails(store: Store) {
  store.commit('bonuses/REMOVE_BONUS_DETAILS')
  setDefaultUserBonusDetailsView(store)
}
