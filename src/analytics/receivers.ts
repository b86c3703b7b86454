import { ecommerceReceivers } from './ecommerce/ecommerceReceivers'
import { gtmClient } from './gtm/gtmClient'
import { menuCategoryEvent } from './menuCategoryEvent'
import type { AppMetrica, EcommerceTracker, EntryPoints, PhoneEntryPoints } from './trackers'

type Calls = EntryPoints & EcommerceTracker & PhoneEntryPoints & AppMetrica
type ContentOf<Entry> = Entry extends (content: infer Content) => void ? Content : never

export type Receivers = {
  /** `at` is the time of the call on the page's own clock, as `performance.now()` gives it. */
  [Name in keyof Calls]?: (content: ContentOf<Calls[Name]>, at: number) => unknown
}

/** What becomes of a call of an entry point, by its name. Calls come in their order, each with a copy of its content. */
export const receivers: Receivers = {
  ...ecommerceReceivers,
  sendGtmEvent: async request => (await gtmClient()).sendEvent(request),
  trackMenuCategoryClick(click) {
    const event = menuCategoryEvent(click)
    return event && receivers.sendGtmEvent!(event, 0)
  },
  trackEvent: async record => (await gtmClient()).trackEvent(record),
  gaSendEvent: async hit => (await import('./googleAnalytics/gaHits')).gaSendEvent(hit),
  setGtmUserId: async () => (await gtmClient()).setGtmUserId(),
}
