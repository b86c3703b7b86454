import type { State } from '@/data/store'
import type { AnalyticsProduct, PlacedOrder } from '../ecommerce/analyticsProducts'
import type { Moment } from '../googleAnalytics/gaHits'
import type { GtmEventRequest } from '../trackers'

interface Products {
  preparedProducts: AnalyticsProduct[]
}

/** What the tag manager is told: by the working client, or by the one that does nothing. */
export interface TagManagerClient {
  /** What it is told happened then; now if left out. */
  moment?: Moment
  /** Who is signed in, once for the life of the page. */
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
  /** A named event: see `GtmEventTable`. */
  sendEvent(request: GtmEventRequest): unknown
  /** A record as it stands. */
  trackEvent(record: GtmRecord): unknown
  /** A page was shown. */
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
