import { onMounted, onUnmounted, type Ref } from 'vue'
import { isDrawn } from './isDrawn'

const focusable =
  'a[href], button, input, select, textarea, summary, iframe, audio[controls], video[controls], [contenteditable], [tabindex]'
/** Of a group of radio buttons with a chosen one, Tab stops at that one only. */
const skipped = ':disabled, [type="radio"]:not(:checked, :indeterminate)'

/** While something covers the page, the Tab key goes round inside it. */
export function useFocusTrap(root: Readonly<Ref<HTMLElement | null>>, isActive: () => boolean) {
  function onKeydown(event: KeyboardEvent) {
    const focused = document.activeElement
    if (event.key !== 'Tab' || !isActive() || !root.value) return
    if (!root.value.contains(focused) && focused !== document.body) return

    const stops = [...root.value.querySelectorAll<HTMLElement>(focusable)].filter(
      element => element.tabIndex >= 0 && !element.matches(skipped) && isDrawn(element),
    )
    const [first = root.value, last = first] = [stops[0], stops.at(-1)]
    const isAtEnd = event.shiftKey ? focused === first || focused === root.value : focused === last
    if (!isAtEnd && focused !== document.body) return
    event.preventDefault()
    ;(event.shiftKey ? last : first).focus()
  }
  onMounted(() => document.addEventListener('keydown', onKeydown))
  onUnmounted(() => document.removeEventListener('keydown', onKeydown))
}
