import { watch } from 'vue'
import type { Router } from 'vue-router'
import { isServer } from '@/core/application'
import type { Store } from '@/data/store'

/**
 * "Back" closes what was opened last, and the page stays. Any other navigation to another page closes all that covers
 * the old one. This has to listen to the history before vue-router does, so `buildApp` calls it before the router
 * starts.
 */
export function closeCovers(router: Router, store: Store) {
  if (isServer) return
  refuseBack(router, store)
  if ('CloseWatcher' in window) hearBack(store)
  router.afterEach((to, from, failure) => {
    if (!failure && to.path !== from.path) store.dispatch('ui/closeAllCovers')
  })
}

function refuseBack(router: Router, { state, dispatch }: Store) {
  const { history } = router.options
  /** How far a refused "back" went. Until the history has returned to this page, a second "back" isn't refused. */
  let refused = 0
  history.listen((_to, _from, { delta }) => {
    const isReturned = refused !== 0 && delta === -refused
    refused = !refused && delta < 0 && state.ui.covers.at(-1) ? delta : 0
    router.listening = !refused && !isReturned
    if (refused) history.go(-delta)
    // Waits until the history has returned to this page: closing may start another navigation.
    if (isReturned) dispatch('ui/closeNewestCover')
  })
}

declare class CloseWatcher {
  onclose: () => void
  destroy(): void
}

/**
 * On phones, Chrome asks a `CloseWatcher` first. Without one, "back" on the first page of a visit would leave the shop.
 */
function hearBack({ state, dispatch }: Store) {
  let watcher: CloseWatcher | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  watch(
    () => [...state.ui.covers],
    covers => {
      watcher?.destroy()
      clearTimeout(timer)
      if (!covers.at(-1)) return
      // A moment later: otherwise, the Escape that has just closed one thing would also close the next one.
      timer = setTimeout(() => {
        watcher = new CloseWatcher()
        watcher.onclose = () => dispatch('ui/closeNewestCover')
      })
    },
  )
}
