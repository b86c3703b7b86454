import type { Router } from 'vue-router'
import type { Store } from '@/data/store'

/** "Back" closes what was opened last, and stays. Every other way to another page closes all that lies over the old one. */
export function closeCovers(router: Router, { state, dispatch }: Store) {
  const { history } = router.options
  /** How far a refused "back" went. Until the history stands at this page again, a second one counts. */
  let refused = 0
  history.listen((_to, _from, { delta }) => {
    const isReturned = refused !== 0 && delta === -refused
    refused = !refused && delta < 0 && state.ui.covers.at(-1) ? delta : 0
    router.listening = !refused && !isReturned
    if (refused) history.go(-delta)
    // Not before: what closes may lead on to a page.
    if (isReturned) dispatch('ui/closeNewestCover')
  })
  router.afterEach((to, from, failure) => {
    if (!failure && to.path !== from.path) dispatch('ui/closeAllCovers')
  })
}
