import { normalizeSpending } from '../../answers/normalizeBonuses'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { bonuses } from '../../endpoints/bonuses'
import type { Store } from '../../store'
import { changeCheckout } from '../vl-checkout/changeCheckout'
import { checkoutOf } from '../vl-checkout/checkoutOf'
import { usedBonuses } from '../vl-checkout/checkoutRules'
import type { ApplyBonusInfo } from './bonuses'
import { logBonusesError } from './logBonusesError'

interface BonusSpending {
  /** The checkout's quote. */
  cartId: number
  bonuses: number | string
  /** The token that is held, or the code that the customer typed. */
  confirmationCode: string | null
  /** How a new code comes. */
  confirmCodeType: 'push' | 'sms'
}

const maySpend = ({ state }: Store) => state.bonuses!.isBonusesAvailable && !!state.user.token

/** Pays a part of the checkout with bonuses, or has a code sent that allows it. */
export async function applyBonuses(
  store: Store,
  spending: BonusSpending,
): Promise<Partial<ApplyBonusInfo> | undefined> {
  const { state, commit } = store
  const { token } = state.bonuses!.applyBonusInfo
  if (!maySpend(store)) return
  const headers = { 'X-Device-Hash': state.user.deviceUniqId, 'X-Notify-Type': spending.confirmCodeType }
  const keep = (info: Partial<ApplyBonusInfo>) => {
    if (!info.result) commit('bonuses/REMOVE_TOKEN') // the storefront wants a new code
    commit('bonuses/UPDATE_APPLY_BONUS_INFO', info)
    return info
  }
  const send = async () => keep(normalizeSpending(await getTaskClient().post(bonuses.apply, spending, { headers })))
  try {
    return (
      (await changeCheckout(store, send, totals => usedBonuses(totals) > 0)) ??
      keep({ amount: usedBonuses(checkoutOf(state).totals), result: true, quote_id: spending.cartId })
    )
  } catch (failure) {
    if (token && isRefusal(failure)) {
      // The token may be too old. Without one, the storefront sends a new code.
      commit('bonuses/REMOVE_TOKEN')
      return applyBonuses(store, { ...spending, confirmationCode: null })
    }
    throw logBonusesError(failure, 'Ошибка применения бонусов в корзине', 'applyBonuses', state)
  }
}

/** Takes the bonuses back from the checkout with this quote. */
export async function removeBonuses(store: Store, quoteId: number) {
  if (!maySpend(store)) return
  try {
    await changeCheckout(
      store,
      () => getTaskClient().post(bonuses.remove, { quoteId }),
      totals => !usedBonuses(totals),
    )
    await store.dispatch('bonuses/setDefaultBonusInfo')
  } catch (failure) {
    throw logBonusesError(failure, 'Ошибка удаления бонусов в корзине', 'removeBonuses', store.state)
  }
}
