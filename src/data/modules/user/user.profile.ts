import { flagOf } from '../../answers/flagOf'
import { getTaskClient } from '../../clients/client'
import { userEndpoints } from '../../endpoints/userEndpoints'
import { readCartNumber } from '../../storage/tokens'
import type { Store } from '../../store'
import { changingRecord } from './customerRecord'
import { logUserError } from './logUserError'

export interface LoyaltyJoin {
  firstname: string
  lastname: string
  email: string
  /** "YYYY-MM-DD" */
  dob: string
  /** 1 is male, 2 is female. */
  gender: number
  phone_number: string
}

/** Joins the loyalty programme; the customer's record shows it once it is loaded again. */
export async function subscribeLoyaltyProgram({ state }: Store, join: LoyaltyJoin) {
  try {
    await changingRecord(state, getTaskClient().post(userEndpoints.subscribeLoyaltyProgram, join))
  } catch (failure) {
    const body = { userId: state.user.current?.id ?? null, quoteId: readCartNumber(), ...join }
    throw logUserError(failure, 'Не удалось вступить в программу лояльности', 'subscribeLoyaltyProgram', body)
  }
}

/** Tells the storefront that the customer lives in the chosen city. */
export async function bindClientToCity({ state, getters }: Store) {
  if (!state.user.token) return
  const city = getters['geo/getCurrentCity']
  const body = { city_id: city.entity_id, city_title: city.title }
  try {
    await getTaskClient().post(userEndpoints.bindClientToCity, body)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка привязки пользователя к городу', 'bindClientToCity', body)
  }
}

/** From the footer and the prompt, or from a page that is about something `special`. */
export type Subscription =
  { email: string; gender?: string; formType?: string } | { email: string; special: string; name: string }
interface SubscriptionAnswer {
  success: boolean
  message?: string
}

/** Signs an address up for the newsletter. The server's refusal is for the customer to read. */
export async function setSubscribe({ dispatch }: Store, subscription: Subscription) {
  const isSpecial = 'special' in subscription
  const body = isSpecial ? subscription : { formType: '', ...subscription }
  const answer = await getTaskClient().post<SubscriptionAnswer | null>(userEndpoints.setSubscribe, body)
  if (!isSpecial) dispatch('user/bindClientToCity')
  if (flagOf(answer?.success)) return answer
  if (answer?.message) throw new Error(answer.message)
}

/** Whether a strip is for this customer: some are for a part of them. */
export async function checkStretchByUser(
  { state }: Store,
  { id, is_need_check_customer }: { id?: number | string; is_need_check_customer?: boolean },
): Promise<boolean> {
  const userId = state.user.current?.id
  if (!userId || !id || !is_need_check_customer) return true
  try {
    return flagOf(await getTaskClient().get(userEndpoints.checkStretchByUser.replace(':stretchMarkId', String(id))))
  } catch (failure) {
    const body = { is_need_check_customer, id, userId }
    throw logUserError(failure, 'Ошибка при проверке растяжек', 'checkStretchByUser', body)
  }
}
