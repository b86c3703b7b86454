/** Keeps the page behind a sheet or guide from scrolling. `isPinned` also holds it in place. False: it was locked before. */
export function lockPageScroll(isPinned = true) {
  const { classList, clientWidth, style } = document.documentElement
  if (classList.contains('no-scroll')) return false
  // Its scroll bar goes now, if it had one.
  style.setProperty('--scroll-bar', `${Math.max(0, window.innerWidth - clientWidth)}px`)
  classList.add('no-scroll')
  if (isPinned) classList.add('open-overlay')
  return true
}

export function unlockPageScroll() {
  const { classList, style } = document.documentElement
  if (!classList.contains('no-scroll')) return
  classList.remove('no-scroll', 'open-overlay')
  style.removeProperty('--scroll-bar')
}
