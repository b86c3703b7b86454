import { watch } from 'vue'

/** While something is sent nothing can be pressed, nor have the focus: afterwards it is where it was. */
export function useHeldFocus(isBusy: () => boolean) {
  let focused: Element | null = null
  function giveBack() {
    if (isBusy()) return
    if (document.activeElement === document.body && focused instanceof HTMLElement)
      focused.focus({ preventScroll: true })
    focused = null
  }
  watch(isBusy, busy => {
    // One work may follow another at once.
    if (busy) focused = document.activeElement === document.body ? focused : document.activeElement
    else requestAnimationFrame(giveBack) // by then the page is drawn anew, and whoever has sent it has ended
  })
}
