import { watch } from 'vue'
import type { Router } from 'vue-router'
import { isServer } from '@/core/application'
import type { Store } from '@/data/store'

/**
 * "Back" closes what was opened last, and stays. Every other way to another page closes all that lies over the old one.
 * This must hear of the history before vue-router does, so `buildApp` calls it before the router starts.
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
  /** How far a refused "back" went. Until the history stands at this page again, a second one counts. */
  let refused = 0
  history.listen((_to, _from, { delta }) => {
    const isReturned = refused !== 0 && delta === -refused
    refused = !refused && delta < 0 && state.ui.covers.at(-1) ? delta : 0
    router.listening = !refused && !isReturned
    if (refused) history.go(-delta)
    // Only once the history is back at this page: closing may lead on to another one.
    if (isReturned) dispatch('ui/closeNewestCover')
  })
}

declare class CloseWatcher {
  onclose: () => void
  destroy(): void
}

/** Chrome on phones asks a watcher first. On the first page of a visit it would leave the shop otherwise. */
function hearBack({ state, dispatch }: Store) {
  let watcher: CloseWatcher | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  watch(
    () => [...state.ui.covers],
    covers => {
      watcher?.destroy()
      clearTimeout(timer)
      if (!covers.at(-1)) return
      // In a task of its own, or the Escape that has just closed one thing would also close the next one.
      timer = setTimeout(() => {
        watcher = new CloseWatcher()
        watcher.onclose = () => dispatch('ui/closeNewestCover')
      })
    },
  )
}
