/** The counter's own marks: leave out what is typed, and what is written. */
const marks = ['ym-disable-keys', 'ym-hide-content']
const unmarked = `[data-private]:not(.${marks.join('.')})`

/** Keeps what the app marks as private out of recordings of sessions, now and whenever the page changes. */
export function hidePrivateFields() {
  const hide = () => {
    for (const field of document.querySelectorAll(unmarked)) field.classList.add(...marks)
  }
  hide()
  // A component that draws itself anew writes its own classes only.
  const changes = { subtree: true, childList: true, attributes: true, attributeFilter: ['class', 'data-private'] }
  new MutationObserver(hide).observe(document.documentElement, changes)
}
