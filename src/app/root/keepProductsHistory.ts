import { newestOnly } from '@/core/newestOnly'
import type { Store } from '@/data/store'

/** Milliseconds before the first request, which leave the page time to load. */
const pause = 5_000
const interval = 600_000
const wait = (milliseconds: number) => new Promise(resolve => setTimeout(resolve, milliseconds))

/** Keeps the list of viewed products the same as on the server, until the customer leaves. */
export async function keepProductsHistory({ state, dispatch }: Store) {
  const isNewest = newestOnly(state, 'products history')
  const isThere = () => !!state.user.current && isNewest()
  await wait(pause)
  // Both actions report their failures themselves.
  if (isThere()) await dispatch('product/getProductsHistoryFromServer').catch(() => {})
  for (;;) {
    await wait(interval)
    if (!isThere()) return
    await dispatch('product/updateProductsHistoryAtServer').catch(() => {})
  }
}
