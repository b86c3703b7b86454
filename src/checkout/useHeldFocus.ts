import { watch } from 'vue'

/** While something is sent nothing can be pressed, nor have the focus: afterwards it is where it was. */
export function useHeldFocus(isBusy: () => boolean) {
  let focused: Element | null = null
  const giveBack = () => {
    const isLost = !isBusy() && document.activeElement === document.body
    if (isLost && focused instanceof HTMLElement) focused.focus({ preventScroll: true })
  }
  watch(isBusy, busy => {
    if (busy) focused = document.activeElement
    else requestAnimationFrame(giveBack) // by then the page is drawn anew, and whoever has sent it has ended
  })
}
