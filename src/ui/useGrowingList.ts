import { useIntersectionObserver } from '@vueuse/core'
import { computed, type Ref, ref } from 'vue'

const step = 30

/**
 * The beginning of a list that may have thousands of entries, and more of it once the customer comes near its end. `end`
 * is an element behind the drawn ones, with their number as its key; `box` scrolls them.
 */
export function useGrowingList<Entry>(entries: Ref<Entry[]>, box: Ref<HTMLElement | null>, end: Ref<unknown>) {
  const length = ref(step)
  const onChange = (seen: IntersectionObserverEntry[]) => {
    if (seen.at(-1)!.isIntersecting) length.value += step
  }
  useIntersectionObserver(end as Ref<HTMLElement | null>, onChange, { root: box, rootMargin: '600px 0px' })
  return computed(() => entries.value.slice(0, length.value))
}
