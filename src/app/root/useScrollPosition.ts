import { useDebounceFn, useEventListener } from '@vueuse/core'
import { onMounted, watch } from 'vue'
import { useRoute } from 'vue-router'
import { useStore } from '@/data/store'

/**
 * Puts the scroll position into the store: when the page has stopped scrolling, and at once on a new page. While a
 * panel holds the page in place, the position stays as it was.
 */
export function useScrollPosition() {
  const store = useStore()
  function save() {
    if (!store.getters['ui/isDimmed']) store.commit('ui/setScrollTop', document.scrollingElement?.scrollTop ?? 0)
  }
  useEventListener('scroll', useDebounceFn(save, 250), { passive: true })
  const saveSoon = () => requestAnimationFrame(save)
  onMounted(saveSoon) // the customer may have scrolled before the script was there
  const route = useRoute()
  watch(() => route.path, saveSoon)
}
