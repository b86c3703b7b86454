import { type Ref, watch } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { useDevice } from '@/ui/useDevice'

/** A shorter list is drawn sooner as a whole. */
const longList = 48

/**
 * On a phone lists grow long. Who comes back sees them at once: what is out of sight isn't laid out, but has the room that it
 * had, so that the customer's place stays. Once `change` gives another value, the rows may have other heights.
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
