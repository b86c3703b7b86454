/** A button whose work is under way keeps the focus, and does nothing more. */
export function ignorePress(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}
