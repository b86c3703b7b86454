import { type Ref, watch } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { useDevice } from '@/ui/useDevice'

/** Shorter lists are drawn faster without this. */
const longList = 48

/**
 * Draws a phone's long list at once when the customer comes back to it: rows out of sight aren't laid out, but keep
 * their height, so that the customer's place stays. When `change` gives another value, heights may differ, and all rows
 * are laid out again.
 */
export function useKeptRoom(list: Readonly<Ref<HTMLElement | null>>, change: () => unknown) {
  const { isMobile } = useDevice()
  const items = () => Array.from(list.value?.children ?? []) as HTMLElement[]

  onBeforeRouteLeave(() => {
    if (!isMobile.value || items().length < longList) return
    const heights = items().map(item => item.offsetHeight)
    for (const [index, { style }] of items().entries()) {
      style.setProperty('content-visibility', 'auto')
      style.setProperty('contain-intrinsic-height', `auto ${heights[index]}px`)
    }
  })
  watch(change, () => {
    for (const { style } of items()) style.removeProperty('content-visibility')
  })
}
