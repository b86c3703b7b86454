import { until } from '@vueuse/core'
import { newestOnly } from '@/core/newestOnly'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { Store } from '@/data/store'

/**
 * For a press while the checkout still loads or sends: waits until that has ended. Gives false if another press has
 * followed.
 */
export async function untilAtRest({ state }: Store): Promise<boolean> {
  const isNewest = newestOnly(state, 'press in the delivery step')
  await until(() => checkoutOf(state).loader).toBe(false)
  return isNewest()
}
