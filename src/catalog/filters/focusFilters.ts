/** For who has just used a button that is gone with its filter, or with the place of the page: the one that stays. */
export const focusFilters = () =>
  document.querySelector<HTMLElement>('.listing-bar .filters-button')?.focus({ preventScroll: true })
