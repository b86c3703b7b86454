import { nextTick, watch } from 'vue'

/** While something is sent nothing can be pressed, nor have the focus: afterwards it is where it was. */
export function useHeldFocus(isBusy: () => boolean) {
  let focused: Element | null = null
  watch(isBusy, async busy => {
    if (busy) focused = document.activeElement
    await nextTick()
    const isLost = !isBusy() && document.activeElement === document.body
    if (isLost && focused instanceof HTMLElement) focused.focus({ preventScroll: true })
  })
}
