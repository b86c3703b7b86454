/** Whether an element has a place on the page and isn't hidden. Phones of 2022 have no `checkVisibility` yet. */
export const isDrawn = (element: Element): boolean =>
  element.getClientRects().length > 0 && getComputedStyle(element).visibility === 'visible'
