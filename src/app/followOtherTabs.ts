import { getStore } from '@/core/application'
import { isSessionOutdated } from '@/data/modules/user/isSessionOutdated'
import { userTokenKey } from '@/data/storage/userKeys'

/**
 * Another tab may sign out, or sign somebody in: this page then begins anew, for whoever is there now. Or it may have
 * changed the cart, whose own page and the checkout look after that themselves.
 */
export function followOtherTabs() {
  const follow = () => void (isSessionOutdated() && location.reload())
  // Only the token counts. Other keys change while other tabs reload, and a page that is still signing out would
  // reload, too.
  window.addEventListener('storage', ({ key }) => key === userTokenKey && follow())
  // While a page is in the background, it may miss changes.
  window.addEventListener('pageshow', follow)
  document.addEventListener('visibilitychange', follow)
  document.addEventListener('visibilitychange', countCart)
  follow()
}

function countCart() {
  const { state, dispatch } = getStore()
  if (document.hidden || state.basket.buttonsDisabled || /^(cart|checkout)/.test(String(state.route.name))) return
  dispatch('basket/fetchShortCartInfo', { needLoader: false })
}
