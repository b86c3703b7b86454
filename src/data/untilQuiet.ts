import type { Store } from './store'

const typing = 'input:not([type=checkbox], [type=radio]), textarea, select, [contenteditable]'

/** The checkout is open, or what follows a payment, or an order, which may be paid there, or the cart is on its way. */
const isOrdering = ({ state: { basket, route } }: Store) =>
  route.path.startsWith('/checkout') || route.name === 'my-order' || (route.name === 'cart' && basket.buttonsDisabled)

/**
 * Nothing lies over the page, nobody is typing, ordering or has a notice to read, and the phone app isn't about to
 * introduce itself on the home page.
 */
function isQuiet(store: Store) {
  const { config, homepage, route, ui } = store.state
  const { getters } = store
  if (getters['ui/isCovered'] || document.activeElement?.matches(typing) || isOrdering(store)) return false
  // A press that waits for its script may open something, too.
  if (document.querySelector('[data-waits]')) return false
  // The next page would close it at once; a guest is led away from a page for customers.
  if (ui.isPageOnItsWay || (route.meta.requiresAuth && !getters['user/isLoggedIn'])) return false
  // A notice that stays until it is closed would hold up everything.
  if (getters['notification/notifications'].some(({ hasNoTimeout }) => !hasNoTimeout)) return false
  return !config.isMobileApp || homepage.hasShowedGuide || route.meta.rootComponent !== 'home'
}

/** Resolves when something that the customer hasn't asked for may show itself. Check then whether it still should. */
export async function untilQuiet(store: Store) {
  while (!isQuiet(store)) await new Promise(resolve => setTimeout(resolve, 500))
}
