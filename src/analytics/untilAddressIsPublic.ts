import type { RouteLocationNormalized } from 'vue-router'
import { getRouter } from '@/core/application'

/** Letters open these pages, or any page with "confirmed". Each takes the letter's secrets off the address at its start. */
const letterPages = /\/customer\/account\/(createpassword|confirm_email)\/?$/
const isPrivate = ({ path, query }: RouteLocationNormalized) =>
  !!query.confirmed || (letterPages.test(path) && !!(query.id || query.token || query.hash))

/**
 * Scripts of trackers read the page's address, so they load only when nothing in it lets somebody in. An "id" elsewhere is
 * no secret: advertisements have some, too.
 */
export async function untilAddressIsPublic() {
  const router = getRouter()
  await router.isReady()
  const { path, query, hash } = router.currentRoute.value
  const { 'user-token': token, ...others } = query
  // Nobody here uses what the sister shop's links carry.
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
