import type { RouteLocationNormalized } from 'vue-router'
import { getRouter } from '@/core/application'

/**
 * Links in letters lead to these pages, or to any page with "confirmed". Each page removes the letter's secrets from
 * its address when it starts.
 */
const letterPages = /\/customer\/account\/(createpassword|confirm_email)\/?$/
const isPrivate = ({ path, query }: RouteLocationNormalized) =>
  !!query.confirmed || (letterPages.test(path) && !!(query.id || query.token || query.hash))

/**
 * Scripts of trackers read the page's address, so they may load only when it contains no secrets. An "id" on other
 * pages is none: advertisements use it, too.
 */
export async function untilAddressIsPublic() {
  const router = getRouter()
  await router.isReady()
  const { path, query, hash } = router.currentRoute.value
  const { 'user-token': token, ...others } = query
  // The token in links of the sister shop isn't used here.
  if (token) await router.replace({ path, query: others, hash })
  if (!isPrivate(router.currentRoute.value)) return
  await new Promise<void>(resolve => {
    const stop = router.afterEach((to, _, failure) => {
      if (failure || isPrivate(to)) return
      stop()
      resolve()
    })
  })
}
