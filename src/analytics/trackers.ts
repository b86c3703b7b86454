import { tell } from './tell'

/** A record as the store has it: a product, a line of the cart, an order. Each tracker takes from it what it needs. */
type Item = object

export interface GtmEventRequest {
  /** The name of a row in `GtmEventTable`. */
  event: string
  /** Used if the row has no label of its own. */
  label?: string
  /** Used if the row has no action of its own. */
  action?: string
  /** The part of the table with the event; "events" if left out. */
  destinyEvents?: 'events' | 'appEvents'
}

export interface MenuCategoryClick {
  /** The path from the top level to the clicked category. */
  categoryList: { name: string }[]
  /** The names of the events, one for each level. */
  eventList: string[]
  eventLablePrefix?: string
  /** An extra category, which isn't part of the tree. */
  isAdditional?: boolean
}

export type AdjustEvent =
  | 'addToCart'
  | 'addToWishlist'
  | 'checkoutClickOrderButton'
  | 'checkoutPageLoaded'
  | 'login'
  | 'logoClick'
  | 'notEmptyCart'
  | 'openSidebarMenu'
  | 'pageview'
  | 'productDetail'
  | 'purchase'
  | 'registration'
  | 'removeCartItem'
  | 'wishlistIconClick'

export type RrocketEvent =
  | { event: 'groupView' | 'addToBasket'; content: Item }
  | { event: 'categoryView'; content: number | string }
  | { event: 'search'; content: string }
  | { event: 'subscribe'; content: { email: string; gender?: number | string } }
  | { event: 'register'; content: { email: string; name: string; lastname: string } }

export type VkEvent =
  | { event: 'viewHome' }
  | { event: 'categoryView'; content: { id: number | string; productList: Item[] } }
  | { event: 'productView' | 'addToBasket' | 'addToWishlist'; content: { product: Item } }
  | { event: 'orderPurchases'; content: { order: Item } }

interface Mark {
  key: string
  /** Needed if there are several marks with the same key. */
  uniqId?: string
  /** Now if left out; 0 is the start of the page's loading. */
  startTime?: number
}

/** `productSku` is the code of the chosen size. */
type Priced = { productSku: string; price: number }

export interface EntryPoints {
  /** Reports a click, an opened popup, a failed validation. */
  sendGtmEvent(request: GtmEventRequest): void
  /** Reports a click in a menu of categories. */
  trackMenuCategoryClick(click: MenuCategoryClick): void
  /** Adds a record to the tag manager's data layer. */
  trackEvent(record: { event: string; event_id?: string; ecommerce?: object }): void
  /** Tells the tag manager who is signed in; called whenever the customer's data has been loaded. */
  setGtmUserId(): void

  trackRrocketEvent(event: RrocketEvent): void
  trackRrocketPurchase(order: Item): void
  trackVkEvent(event: VkEvent): void

  // The tracker on which the shop's mailings depend.
  trackProductViewed(product: Priced): void
  trackProductAddedToCart(product: Priced): void
  trackLookAddedToCart(added: { selectedProducts: Item[]; failedItems: Item[] }): void
  marketingTrackCategoryView(categoryId: number | string): void
  trackCartContents(lines: Item[]): void
  trackCartCleared(): void
  trackWishlistItems(wishlist: { productList: Item[] }): void
  trackWishlistRemove(product: Priced): void
  /** The customer with this contact id has written a review. */
  trackReviewAdded(contactId: string): void
  trackConfirmedEmail(confirmed: { email: string }): void
  /** Reports the customer's contact id: after a sign-in or registration, and when a kept session starts again. */
  setTrackerContactId(contactId: string): void

  perfMarkStart(mark: Mark): void
  /**
   * Ends the mark and reports the time that it took. It begins at `startTime`, or else at a start mark: the one named
   * `defaultStartName`, or the mark's own. `endTime` is for things that ended before the app could report them.
   */
  perfMarkEnd(mark: Mark & { defaultStartName?: string; endTime?: number }): void
  /** Reports how much time has passed since `startTime`, which is in milliseconds since 1970. */
  perfTrackExternal(span: { name: string; startTime: number }): void
}

/** Reports what customers look at and buy, to the tag manager and to Yandex Metrica. */
export interface EcommerceTracker {
  /** `position` is the banner's number in its slider, from 1. */
  ecommercePromoClick(banner: { title: string; id: number | string; position: number }): void
  /** `widget` names the list or page on which the product was clicked. */
  ecommerceProductClicks(click: { product: Item; widget?: string }): void
  ecommerceDetail(product: Item): void
  ecommerceAdd(product: Item): void
  /** `label` is the chosen size. */
  ecommerceMultiAdd(products: { product: Item; label: string }[]): void
  /** The line's `qty` is the number added. */
  ecommerceAddFromCart(line: Item): void
  /** The line's `qty` is the number removed. */
  ecommerceRemove(line: Item): void
  ecommerceMultiRemove(lines: Item[]): void
  ecommerceCartLoaded(lines: Item[]): void
  ecommerceCheckoutOpen(lines: Item[]): void
  ecommerceCheckoutClickOrder(click: { eventLabel: string; productList: Item[] }): void
  ecommerceCheckoutOrderPlaced(placed: { eventLabel: string; orderList: Item[] }): void
}

/** Entry points that do nothing in a browser. */
export interface PhoneEntryPoints {
  /** Reports a page view to Google Analytics. */
  gaSendEvent(hit: { hitType: 'pageview'; page: string }): void
  adjustTrackEvent(event: AdjustEvent): void
}

/** AppMetrica, the phone app's own analytics. In a browser, every call does nothing. */
export interface AppMetrica {
  reportEvent(event: { name: string; params?: object }): void
  showProductDetailsEvent(view: { product: Item; processedPrice: number; breadcrumbs: string[] }): void
  addCartItemEventSingle(added: { product: Item; processedPrice: number }): void
  addCartItemEventFromLookProcessing(added: { selectedProductList: Item[]; failedItems: Item[] }): void
  addCartItemEventFromCart(line: Item): void
  removeCartItemEventFromCart(line: Item): void
  purchaseEvent(purchase: { order: Item; cartItems: Item[] }): void
}

/** Gives a function for every name. When called, it passes on the name and the content. */
const entries = new Proxy({}, { get: (_, name: string) => (content?: unknown) => tell(name, content) })
const isBrowser = import.meta.env.VITE_TARGET === 'browser'

/**
 * What the screens tell the trackers. Call them only after the customer has succeeded. Nothing waits for them, they
 * never throw, and they do nothing on the server. Calls wait until the trackers have loaded; `receivers.ts` says what
 * happens with each.
 */
export const {
  sendGtmEvent,
  trackMenuCategoryClick,
  trackEvent,
  setGtmUserId,
  trackRrocketEvent,
  trackRrocketPurchase,
  trackVkEvent,
  trackProductViewed,
  trackProductAddedToCart,
  trackLookAddedToCart,
  marketingTrackCategoryView,
  trackCartContents,
  trackCartCleared,
  trackWishlistItems,
  trackWishlistRemove,
  trackReviewAdded,
  trackConfirmedEmail,
  setTrackerContactId,
  perfMarkStart,
  perfMarkEnd,
  perfTrackExternal,
} = entries as EntryPoints
export const ecommerceTracker = () => entries as EcommerceTracker

// The build for browsers drops these calls.
export const gaSendEvent: PhoneEntryPoints['gaSendEvent'] = isBrowser ? () => {} : hit => tell('gaSendEvent', hit)
export const adjustTrackEvent: PhoneEntryPoints['adjustTrackEvent'] = isBrowser
  ? () => {}
  : event => tell('adjustTrackEvent', event)
const silence = new Proxy({}, { get: () => () => {} })
export const appMetrica = () => (isBrowser ? silence : entries) as AppMetrica
