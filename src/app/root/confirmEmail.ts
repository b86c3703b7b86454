import { trackConfirmedEmail } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'

const area = 'Уведомление по подтверждении почты'

/** A letter's link confirms the customer's address. Gives whether the storefront has answered. */
export async function confirmEmail(store: Store, hash: string): Promise<boolean> {
  try {
    const result = await store.dispatch('user/confirmEmailByHash', { hash })
    if (!result?.message) return true
    const type = result.success ? 'success' : 'error'
    await notify(type, result.message, `${area} :: Подтверждение почты :: ${type}`)
    if (!result.success) return true
    // The start may have learnt of the customer just before.
    await store.dispatch('user/startSession')
    store.dispatch('user/me')
    if (result.form_type?.includes('modal')) trackConfirmedEmail({ email: result.email })
    return true
  } catch (error) {
    await notify('error', failureText(error), `${area} :: Ошибка при подтвреждении`)
    return false
  }
}
