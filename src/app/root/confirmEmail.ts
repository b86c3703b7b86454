import { trackConfirmedEmail } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'

const area = 'Уведомление по подтверждении почты'

/** Confirms the customer's e-mail, as a link in a letter asks for. Gives true if the storefront has answered. */
export async function confirmEmail(store: Store, hash: string): Promise<boolean> {
  try {
    const result = await store.dispatch('user/confirmEmailByHash', { hash })
    if (!result?.message) return true
    const type = result.success ? 'success' : 'error'
    await notify(type, result.message, `${area} :: Подтверждение почты :: ${type}`)
    if (!result.success) return true
    // The session's start may have loaded the record just before.
    await store.dispatch('user/startSession')
    store.dispatch('user/me')
    if (result.form_type?.includes('modal')) trackConfirmedEmail({ email: result.email })
    return true
  } catch (error) {
    await notify('error', failureText(error), `${area} :: Ошибка при подтвреждении`)
    return false
  }
}
