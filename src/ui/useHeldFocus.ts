import { watch } from 'vue'

/** Gives the focus back after something was sent: controls are disabled meanwhile, and the browser drops it. */
export function useHeldFocus(isBusy: () => boolean) {
  let focused: Element | null = null
  function giveBack() {
    if (isBusy()) return
    if (document.activeElement === document.body && focused instanceof HTMLElement)
      focused.focus({ preventScroll: true })
    focused = null
  }
  watch(isBusy, busy => {
    // If one call follows another at once, the focus of before the first one counts.
    if (busy) focused = document.activeElement === document.body ? focused : document.activeElement
    else requestAnimationFrame(giveBack) // by then the page is drawn anew, and whoever has sent it has ended
  })
}
