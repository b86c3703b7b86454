import { useStore } from '@/data/store'
import { useWindowEvent } from '@/ui/useWindowEvent'

/** Remembers how far the page is scrolled, once it has come to rest. */
export function useScrollPosition() {
  const store = useStore()
  const save = () => store.commit('ui/setScrollTop', document.scrollingElement?.scrollTop ?? 0)
  useWindowEvent('scroll', save, { delay: 250 })
}
