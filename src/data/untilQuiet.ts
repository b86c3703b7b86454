import { keyValueStorage } from './keyValueStorage'
import type { Store } from './store'

/** The page is held in place under what covers it, but for small panels and the scanner's picture. */
const covering = '.no-scroll, .popup-overlay, .sorting-overlay, .scanning'
const typing = 'input:not([type=checkbox], [type=radio]), textarea, select, [contenteditable]'

/** Nothing lies over the page, nobody is typing, and the phone app has introduced itself. */
export function isQuiet({ state: { ui, config } }: Store) {
  if (ui.activeModalName || ui.sidebar || ui.searchpanel || ui.microcart || ui.overlay || ui.loader) return false
  if (ui.isVisibleFiltersModal || document.querySelector(covering)) return false
  if (document.activeElement?.matches(typing)) return false
  return !config.isMobileApp || !!keyValueStorage.getItem('hasShowedWelcomeGuide')
}

/** Resolves when something that the customer hasn't asked for may show itself. Check then whether it still should. */
export async function untilQuiet(store: Store) {
  while (!isQuiet(store)) await new Promise(resolve => setTimeout(resolve, 500))
}
