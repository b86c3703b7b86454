/**
 * What the screens tell the trackers. Every call is fire-and-forget, after the business action has succeeded: nothing
 * waits for it, no failure reaches the caller, and nothing happens while a page is rendered on a server.
 * No tracker is connected yet, so all of them do nothing.
 */
const nothing = () => {}
const done = async () => {}

/** A record of the catalogue, a cart line or an order, as the store holds it: the tracker picks what it reports. */
type Item = object

/** Connects the web counter at the start; loads it on demand. */
export const initYandexClient: () => Promise<void> = done
/** Loads the trackers' configuration and starts the others; only the first call acts. */
export const loadTrackingOnce: () => Promise<void> = done
/** The document's first "scroll", "mousemove" or "touchstart" calls it: it starts the trackers and listens no longer. */
export const onFirstUserInteraction: () => void = nothing

interface GtmEventRequest {
  /** The name of a row in the tag manager's event table. */
  event: string
  /** Where the row has no label of its own. */
  label?: string
  /** Where the row has no action of its own. */
  action?: string
  /** The part of the table to look in; "events" if left out. */
  destinyEvents?: 'events' | 'appEvents'
}
/** A click, a popup shown, a validation error. */
export const sendGtmEvent: (request: GtmEventRequest) => void = nothing
/** A click in a menu of categories: `eventList` names the event of each level. */
export const trackMenuCategoryClick: (click: {
  /** From the top level to the category that was clicked. */
  categoryList: { name: string }[]
  eventList: string[]
  eventLablePrefix?: string
  /** An extra category that stands outside the tree. */
  isAdditional?: boolean
}) => void = nothing
/** A record for the tag manager's data layer. */
export const trackEvent: (record: { event: string; event_id?: string; ecommerce?: object }) => void = nothing
/** Tells the tag manager who is signed in; called whenever the customer's data has been loaded. */
export const setGtmUserId: () => void = nothing
/** A hit of the phone app's web analytics. */
export const gaSendEvent: (hit: { hitType: 'pageview'; page: string }) => void = nothing

type AdjustEvent =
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
export const adjustTrackEvent: (event: AdjustEvent) => void = nothing

type RrocketEvent =
  | { event: 'groupView' | 'addToBasket'; content: Item }
  | { event: 'categoryView'; content: number | string }
  | { event: 'search'; content: string }
  | { event: 'subscribe'; content: { email: string; gender?: number | string } }
  | { event: 'register'; content: { email: string; name: string; lastname: string } }
export const trackRrocketEvent: (event: RrocketEvent) => void = nothing
export const trackRrocketPurchase: (order: Item) => void = nothing

type VkEvent =
  | { event: 'viewHome' }
  | { event: 'categoryView'; content: { id: number | string; productList: Item[] } }
  | { event: 'productView' | 'addToBasket' | 'addToWishlist'; content: { product: Item } }
  | { event: 'orderPurchases'; content: { order: Item } }
export const trackVkEvent: (event: VkEvent) => void = nothing

const ecommerce = {
  /** `position` counts the banners of a slider. */
  ecommercePromoClick: done as (banner: { title: string; id: number | string; position: number }) => Promise<void>,
  /** `widget` says where the product was clicked. */
  ecommerceProductClicks: done as (click: { product: Item; widget?: string }) => Promise<void>,
  ecommerceDetail: done as (product: Item) => Promise<void>,
  ecommerceAdd: done as (product: Item) => Promise<void>,
  /** `label` is the chosen size. */
  ecommerceMultiAdd: done as (products: { product: Item; label: string }[]) => Promise<void>,
  /** The line's `qty` is the number added. */
  ecommerceAddFromCart: done as (line: Item) => Promise<void>,
  /** The line's `qty` is the number removed. */
  ecommerceRemove: done as (line: Item) => Promise<void>,
  ecommerceMultiRemove: done as (lines: Item[]) => Promise<void>,
  ecommerceCartLoaded: done as (lines: Item[]) => Promise<void>,
  ecommerceCheckoutOpen: done as (lines: Item[]) => Promise<void>,
  ecommerceCheckoutClickOrder: done as (click: { eventLabel: string; productList: Item[] }) => Promise<void>,
  ecommerceCheckoutOrderPlaced: done as (placed: { eventLabel: string; orderList: Item[] }) => Promise<void>,
}
/** Reports to the tag manager and the web counter. Its promises always resolve. */
export const ecommerceTracker = () => ecommerce

const metrica = {
  reportEvent: nothing as (event: { name: string; params?: object }) => void,
  showProductDetailsEvent: nothing as (view: { product: Item; processedPrice: number; breadcrumbs: string[] }) => void,
  addCartItemEventSingle: nothing as (added: { product: Item; processedPrice: number }) => void,
  addCartItemEventFromLookProcessing: nothing as (added: { selectedProductList: Item[]; failedItems: Item[] }) => void,
  addCartItemEventFromCart: nothing as (line: Item) => void,
  removeCartItemEventFromCart: nothing as (line: Item) => void,
  purchaseEvent: nothing as (purchase: { order: Item; cartItems: Item[] }) => void,
}
/** The phone app's own analytics; in a browser every call does nothing. */
export const appMetrica = () => metrica

// The tracker of customer events, which the shop's mailings rest on.
type Priced = { productSku: string; price: number }
/** `productSku` is that of the chosen size. */
export const trackProductViewed: (product: Priced) => void = nothing
export const trackProductAddedToCart: (product: Priced) => void = nothing
export const trackLookAddedToCart: (added: { selectedProducts: Item[]; failedItems: Item[] }) => void = nothing
export const marketingTrackCategoryView: (categoryId: number | string) => void = nothing
export const trackCartContents: (lines: Item[]) => void = nothing
export const trackCartCleared: () => void = nothing
export const trackWishlistItems: (wishlist: { productList: Item[] }) => void = nothing
export const trackWishlistRemove: (product: Priced) => void = nothing
/** A review was created by the customer with this contact id. */
export const trackReviewAdded: (contactId: string) => void = nothing
export const trackConfirmedEmail: (confirmed: { email: string }) => void = nothing
/** The customer's contact id, after a sign-in or registration and when a stored session begins. */
export const setTrackerContactId: (contactId: string) => void = nothing

interface Mark {
  key: string
  /** Tells apart several marks of one key. */
  uniqId?: string
  /** Now if left out; 0 is the start of the page load. */
  startTime?: number
}
export const perfMarkStart: (mark: Mark) => void = nothing
/** Ends the mark and reports its span, measured from `startTime` or the mark named `defaultStartName` if given. */
export const perfMarkEnd: (mark: Mark & { defaultStartName?: string }) => void = nothing
/** Reports how long ago `startTime` was, in milliseconds since 1970. */
export const perfTrackExternal: (span: { name: string; startTime: number }) => void = nothing
