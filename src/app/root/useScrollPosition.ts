import { useDebounceFn, useEventListener } from '@vueuse/core'
import { watch } from 'vue'
import { useRoute } from 'vue-router'
import { useStore } from '@/data/store'

/**
 * Remembers how far the page is scrolled, once it has come to rest; another page's place at once. Under a panel the page
 * is only pinned: it stays where it was.
 */
export function useScrollPosition() {
  const store = useStore()
  function save() {
    if (!store.getters['ui/isDimmed']) store.commit('ui/setScrollTop', document.scrollingElement?.scrollTop ?? 0)
  }
  useEventListener('scroll', useDebounceFn(save, 250), { passive: true })
  const route = useRoute()
  watch(
    () => route.path,
    () => requestAnimationFrame(save),
  )
}
