/*
 * Yields the index of a letter among the list's `h2` headings. Scroll events only raise a counter;
 * the headings are measured once it has rested for 450 ms, which spares layout work during the
 * scroll.
 */
import { useEventListener, watchDebounced } from '@vueuse/core'
import { type Ref, ref } from 'vue'

/** The letter of the cities that are at the top of the window, as the customer scrolls. */
export function useLetterInView(list: Readonly<Ref<HTMLElement | null>>) {
  const active = ref(0)
  const scrolled = ref(0)

  const isInView = (element: Element) => {
    const { top, bottom, height } = element.getBoundingClientRect()
    // A hidden element measures zero in height and doesn't count.
    return height > 0 && bottom > 0 && top < innerHeight
  }
  function follow() {
    if (!list.value) return
    const letters = [...list.value.querySelectorAll('h2')]
    const city = [...list.value.querySelectorAll('h3')].find(isInView)
    const first = city?.textContent?.trim()[0]?.toUpperCase()
    if (first) active.value = letters.findIndex(letter => letter.textContent?.trim() === first)
    else {
      // With no city in view the lowest visible letter counts; with no letter either, the old
      // index stays.
      const last = letters.findLast(isInView)
      if (last) active.value = letters.indexOf(last)
    }
  }
  useEventListener('scroll', () => void scrolled.value++, { passive: true })
  watchDebounced(scrolled, follow, { debounce: 450 })
  return active
}
