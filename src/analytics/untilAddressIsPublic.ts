import { getRouter } from '@/core/application'
import { publicAddress } from './publicAddress'

/**
 * Scripts of trackers read the page's address, so they load only when nothing in it is the customer's alone. What a
 * letter's link carries is taken away by the page that uses it.
 */
export async function untilAddressIsPublic() {
  const router = getRouter()
  await router.isReady()
  const { path, query, hash } = router.currentRoute.value
  const { 'user-token': token, ...others } = query
  // Nobody here uses what the sister shop's links carry.
  if (token) await router.replace({ path, query: others, hash })
  while (publicAddress(location.href) !== location.href) await new Promise(resolve => setTimeout(resolve, 300))
}
