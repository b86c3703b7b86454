import { watch } from 'vue'
import { useRoute } from 'vue-router'
import { useStore } from '@/data/store'
import { useWindowEvent } from '@/ui/useWindowEvent'

/** Remembers how far the page is scrolled, once it has come to rest; another page's place at once. */
export function useScrollPosition() {
  const store = useStore()
  const save = () => store.commit('ui/setScrollTop', document.scrollingElement?.scrollTop ?? 0)
  useWindowEvent('scroll', save, { delay: 250 })
  const route = useRoute()
  watch(
    () => route.path,
    () => requestAnimationFrame(save),
  )
}
