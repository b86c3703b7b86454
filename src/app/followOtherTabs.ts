import { getStore } from '@/core/application'
import { isSessionOutdated } from '@/data/modules/user/isSessionOutdated'
import { userTokenKey } from '@/data/storage/userKeys'

/**
 * If another tab has signed the customer out, or signed somebody in, this page reloads. If it has changed the cart, the
 * number of products is loaded again; cart and checkout look after that themselves.
 */
export function followOtherTabs() {
  const follow = () => void (isSessionOutdated() && location.reload())
  // Only the token counts. Other keys also change while other tabs reload, and while this page is still signing out.
  window.addEventListener('storage', ({ key }) => key === userTokenKey && follow())
  // A page in the background may have missed changes.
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
