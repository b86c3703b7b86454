/** A mouse with one wheel brings what lies beyond a row's edge into sight. At its end the page scrolls on. */
export function pushAside(event: WheelEvent) {
  const row = event.currentTarget as Element
  const before = row.scrollLeft
  if (!event.ctrlKey) row.scrollLeft += event.deltaY
  if (row.scrollLeft !== before) event.preventDefault()
}
