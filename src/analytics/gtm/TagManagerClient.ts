import type { State } from '@/data/store'
import type { AnalyticsProduct, PlacedOrder } from '../ecommerce/analyticsProducts'
import type { Moment } from '../googleAnalytics/gaHits'
import type { GtmEventRequest } from '../trackers'

interface Products {
  preparedProducts: AnalyticsProduct[]
}

/** Reports to the tag manager. There is a working client, and one that does nothing. */
export interface TagManagerClient {
  /** When the reported things happened; now, if left out. */
  moment?: Moment
  /** Reports who is signed in, once for each page load. */
  setGtmUserId(): unknown
  ecommercePromoClick(banner: { title: string; id: number | string }): unknown
  ecommerceProductClicks(click: Products & { widget?: string }): unknown
  ecommerceCartLoaded(cart: Products): unknown
  ecommerceDetail(view: Products): unknown
  ecommerceAdd(addition: Products): unknown
  ecommerceRemove(removal: Products): unknown
  ecommerceCheckoutOpen(checkout: Products): unknown
  ecommerceCheckoutClickOrder(click: Products & { eventLabel: string }): unknown
  ecommerceCheckoutOrderPlaced(placed: { eventLabel: string; orderListWithPreparedProducts: PlacedOrder[] }): unknown
  /** Reports a named event from `GtmEventTable`. */
  sendEvent(request: GtmEventRequest): unknown
  /** Reports a record as it is. */
  trackEvent(record: GtmRecord): unknown
  /** Reports that a page was shown. */
  defaultTrackView(route: State['route']): unknown
}

export interface GtmRecord {
  event?: string
  action?: string
  event_id?: string
  eventCategory?: string
  eventAction?: string
  eventLabel?: string
  ecommerce?: object | null
}
