/** Classes by which Yandex Metrica leaves out typed text and shown text. */
const marks = ['ym-disable-keys', 'ym-hide-content']
const unmarked = `[data-private]:not(.${marks.join('.')})`

/** Keeps everything marked as `data-private` out of recordings of sessions, also when the page changes. */
export function hidePrivateFields() {
  const hide = () => {
    for (const field of document.querySelectorAll(unmarked)) field.classList.add(...marks)
  }
  hide()
  // When a component is drawn again, the added classes are lost.
  const changes = { subtree: true, childList: true, attributes: true, attributeFilter: ['class', 'data-private'] }
  new MutationObserver(hide).observe(document.documentElement, changes)
}
