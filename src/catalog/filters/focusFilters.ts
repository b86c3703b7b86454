/** Moves the focus to "Все фильтры" after the focused button has gone. */
export const focusFilters = () =>
  document.querySelector<HTMLElement>('.listing-bar .filters-button')?.focus({ preventScroll: true })
