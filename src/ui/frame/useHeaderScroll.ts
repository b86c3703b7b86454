import { computed, ref } from 'vue'
import { useWindowEvent } from '@/ui/useWindowEvent'

/** How far the page has been scrolled, for what stays in view under the header. */
export function useHeaderScroll() {
  const lastPosition = ref(0)
  const scrolled = computed(() => lastPosition.value > 0)
  const headerHandleScroll = useWindowEvent('scroll', () => {
    lastPosition.value = window.scrollY
  })
  return { scrolled, lastPosition, headerHandleScroll }
}
