/** Keeps the page behind a sheet or guide from scrolling. `isPinned` also holds it in place. */
export function lockPageScroll(isPinned = true) {
  const { classList } = document.documentElement
  if (classList.contains('no-scroll')) return
  classList.add('no-scroll')
  if (isPinned) classList.add('open-overlay')
}

export function unlockPageScroll() {
  const { classList } = document.documentElement
  if (classList.contains('no-scroll')) classList.remove('no-scroll', 'open-overlay')
}
