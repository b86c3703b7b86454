import { customerEventReceivers } from './customerEvents/customerEventReceivers'
import { ecommerceReceivers } from './ecommerce/ecommerceReceivers'
import { gtmClient, gtmClientAt } from './gtm/gtmClient'
import { menuCategoryEvent } from './menuCategoryEvent'
import { performanceReceivers } from './performance/performanceReceivers'
import { phoneReceivers } from './phone/phoneReceivers'
import { rrocketReceivers } from './rrocket/rrocketReceivers'
import type { AppMetrica, EcommerceTracker, EntryPoints, PhoneEntryPoints } from './trackers'
import { vkReceivers } from './vk/vkReceivers'

type Calls = EntryPoints & EcommerceTracker & PhoneEntryPoints & AppMetrica
type ContentOf<Entry> = Entry extends (content: infer Content) => void ? Content : never

/** `at` is the time of the call in milliseconds since the page was loaded, `page` the address at that time. */
export type Receiver<Content> = (content: Content, at: number, page: string) => unknown
export type Receivers = { [Name in keyof Calls]?: Receiver<ContentOf<Calls[Name]>> }

/** What happens with the calls of each entry point. They come in their order, each with a copy of its content. */
export const receivers: Receivers = {
  ...customerEventReceivers,
  ...ecommerceReceivers,
  ...performanceReceivers,
  ...rrocketReceivers,
  ...vkReceivers,
  // Left out of the browsers' build, whose offline copy would load these files for nothing.
  ...(import.meta.env.VITE_TARGET !== 'browser' && phoneReceivers),
  sendGtmEvent: async (request, at, page) => (await gtmClientAt(at, page)).sendEvent(request),
  trackMenuCategoryClick(click, at, page) {
    const event = menuCategoryEvent(click)
    return event && receivers.sendGtmEvent!(event, at, page)
  },
  trackEvent: async (record, at, page) => (await gtmClientAt(at, page)).trackEvent(record),
  gaSendEvent: async (hit, at, page) =>
    (await import('./googleAnalytics/gaHits')).gaSendEvent(hit, { moment: { at, page } }),
  setGtmUserId: async () => (await gtmClient()).setGtmUserId(),
}
