import type { Router } from 'vue-router'
import { trackConfirmedEmail } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'

const area = 'Уведомление по подтверждении почты'

/** A letter's link confirms the customer's address: "?confirmed=HASH". */
export async function confirmEmail(store: Store, router: Router) {
  const { path, hash, query } = router.currentRoute.value
  const { confirmed, ...rest } = query
  if (!confirmed) return
  // It leaves the address first, so that a reload does not confirm twice.
  await router.replace({ path, hash, query: rest })
  try {
    const result = await store.dispatch('user/confirmEmailByHash', { hash: String(confirmed) })
    if (!result?.message) return
    const type = result.success ? 'success' : 'error'
    await notify(type, result.message, `${area} :: Подтверждение почты :: ${type}`)
    if (result.success) store.dispatch('user/me').catch(() => {}) // it reports its failures itself
    if (result.success && result.form_type?.includes('modal')) trackConfirmedEmail({ email: result.email })
  } catch (error) {
    await notify('error', failureText(error), `${area} :: Ошибка при подтвреждении`)
  }
}
