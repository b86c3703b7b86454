import { tell } from './tell'

/** A record of the catalogue, a cart line or an order, as the store holds it: the tracker picks what it reports. */
type Item = object

export interface GtmEventRequest {
  /** The name of a row in the tag manager's event table. */
  event: string
  /** Where the row has no label of its own. */
  label?: string
  /** Where the row has no action of its own. */
  action?: string
  /** The part of the table to look in; "events" if left out. */
  destinyEvents?: 'events' | 'appEvents'
}

export interface MenuCategoryClick {
  /** From the top level to the category that was clicked. */
  categoryList: { name: string }[]
  /** Names the event of each level. */
  eventList: string[]
  eventLablePrefix?: string
  /** An extra category that stands outside the tree. */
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
  /** Tells apart several marks of one key. */
  uniqId?: string
  /** Now if left out; 0 is the start of the page load. */
  startTime?: number
}

/** `productSku` is that of the chosen size. */
type Priced = { productSku: string; price: number }

export interface EntryPoints {
  /** A click, a popup shown, a validation error. */
  sendGtmEvent(request: GtmEventRequest): void
  /** A click in a menu of categories. */
  trackMenuCategoryClick(click: MenuCategoryClick): void
  /** A record for the tag manager's data layer. */
  trackEvent(record: { event: string; event_id?: string; ecommerce?: object }): void
  /** Tells the tag manager who is signed in; called whenever the customer's data has been loaded. */
  setGtmUserId(): void

  trackRrocketEvent(event: RrocketEvent): void
  trackRrocketPurchase(order: Item): void
  trackVkEvent(event: VkEvent): void

  // The tracker of customer events, which the shop's mailings rest on.
  trackProductViewed(product: Priced): void
  trackProductAddedToCart(product: Priced): void
  trackLookAddedToCart(added: { selectedProducts: Item[]; failedItems: Item[] }): void
  marketingTrackCategoryView(categoryId: number | string): void
  trackCartContents(lines: Item[]): void
  trackCartCleared(): void
  trackWishlistItems(wishlist: { productList: Item[] }): void
  trackWishlistRemove(product: Priced): void
  /** A review was created by the customer with this contact id. */
  trackReviewAdded(contactId: string): void
  trackConfirmedEmail(confirmed: { email: string }): void
  /** The customer's contact id, after a sign-in or registration and when a stored session begins. */
  setTrackerContactId(contactId: string): void

  perfMarkStart(mark: Mark): void
  /**
   * Ends the mark and reports its span, measured from `startTime` or the mark named `defaultStartName` if given. What was
   * there before the app could tell says when: `endTime`.
   */
  perfMarkEnd(mark: Mark & { defaultStartName?: string; endTime?: number }): void
  /** Reports how long ago `startTime` was, in milliseconds since 1970. */
  perfTrackExternal(span: { name: string; startTime: number }): void
}

/** What the shop sells, for the tag manager and the web counter. */
export interface EcommerceTracker {
  /** `position` counts the banners of a slider. */
  ecommercePromoClick(banner: { title: string; id: number | string; position: number }): void
  /** `widget` says where the product was clicked. */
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

/** In a browser they do nothing. */
export interface PhoneEntryPoints {
  /** A hit of the phone app's web analytics. */
  gaSendEvent(hit: { hitType: 'pageview'; page: string }): void
  adjustTrackEvent(event: AdjustEvent): void
}

/** The phone app's own analytics; in a browser every call does nothing. */
export interface AppMetrica {
  reportEvent(event: { name: string; params?: object }): void
  showProductDetailsEvent(view: { product: Item; processedPrice: number; breadcrumbs: string[] }): void
  addCartItemEventSingle(added: { product: Item; processedPrice: number }): void
  addCartItemEventFromLookProcessing(added: { selectedProductList: Item[]; failedItems: Item[] }): void
  addCartItemEventFromCart(line: Item): void
  removeCartItemEventFromCart(line: Item): void
  purchaseEvent(purchase: { order: Item; cartItems: Item[] }): void
}

/** Each function that is asked of it hands its call on under its own name. */
const entries = new Proxy({}, { get: (_, name: string) => (content?: unknown) => tell(name, content) })
const isBrowser = import.meta.env.VITE_TARGET === 'browser'

/**
 * What the screens tell the trackers. Every call is fire-and-forget, after the business action has succeeded: nothing
 * waits for it, no failure reaches the caller, and nothing happens while a page is rendered on a server. It waits until
 * the trackers are there; `receivers.ts` says what becomes of it.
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

// A build for browsers loses these calls altogether.
export const gaSendEvent: PhoneEntryPoints['gaSendEvent'] = isBrowser ? () => {} : hit => tell('gaSendEvent', hit)
export const adjustTrackEvent: PhoneEntryPoints['adjustTrackEvent'] = isBrowser
  ? () => {}
  : event => tell('adjustTrackEvent', event)
const silence = new Proxy({}, { get: () => () => {} })
export const appMetrica = () => (isBrowser ? silence : entries) as AppMetrica
