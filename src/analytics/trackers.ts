import { tell } from './tell'

/**
 * What the screens tell the trackers. Every call is fire-and-forget, after the business action has succeeded: nothing
 * waits for it, no failure reaches the caller, and nothing happens while a page is rendered on a server. It waits until
 * the trackers are there; `receivers.ts` says what becomes of it.
 */
const entry =
  <Content = void>(name: string) =>
  (content: Content): void =>
    tell(name, content)
/** What only the phone app has. */
const phoneEntry: typeof entry = import.meta.env.VITE_TARGET === 'browser' ? () => () => {} : entry

/** A record of the catalogue, a cart line or an order, as the store holds it: the tracker picks what it reports. */
export type Item = object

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
/** A click, a popup shown, a validation error. */
export const sendGtmEvent = entry<GtmEventRequest>('sendGtmEvent')
/** A click in a menu of categories: `eventList` names the event of each level. */
export const trackMenuCategoryClick = entry<{
  /** From the top level to the category that was clicked. */
  categoryList: { name: string }[]
  eventList: string[]
  eventLablePrefix?: string
  /** An extra category that stands outside the tree. */
  isAdditional?: boolean
}>('trackMenuCategoryClick')
/** A record for the tag manager's data layer. */
export const trackEvent = entry<{ event: string; event_id?: string; ecommerce?: object }>('trackEvent')
/** Tells the tag manager who is signed in; called whenever the customer's data has been loaded. */
export const setGtmUserId = entry('setGtmUserId')
/** A hit of the phone app's web analytics. */
export const gaSendEvent = phoneEntry<{ hitType: 'pageview'; page: string }>('gaSendEvent')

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
export const adjustTrackEvent = phoneEntry<AdjustEvent>('adjustTrackEvent')

type RrocketEvent =
  | { event: 'groupView' | 'addToBasket'; content: Item }
  | { event: 'categoryView'; content: number | string }
  | { event: 'search'; content: string }
  | { event: 'subscribe'; content: { email: string; gender?: number | string } }
  | { event: 'register'; content: { email: string; name: string; lastname: string } }
export const trackRrocketEvent = entry<RrocketEvent>('trackRrocketEvent')
export const trackRrocketPurchase = entry<Item>('trackRrocketPurchase')

type VkEvent =
  | { event: 'viewHome' }
  | { event: 'categoryView'; content: { id: number | string; productList: Item[] } }
  | { event: 'productView' | 'addToBasket' | 'addToWishlist'; content: { product: Item } }
  | { event: 'orderPurchases'; content: { order: Item } }
export const trackVkEvent = entry<VkEvent>('trackVkEvent')

const ecommerce = {
  /** `position` counts the banners of a slider. */
  ecommercePromoClick: entry<{ title: string; id: number | string; position: number }>('ecommercePromoClick'),
  /** `widget` says where the product was clicked. */
  ecommerceProductClicks: entry<{ product: Item; widget?: string }>('ecommerceProductClicks'),
  ecommerceDetail: entry<Item>('ecommerceDetail'),
  ecommerceAdd: entry<Item>('ecommerceAdd'),
  /** `label` is the chosen size. */
  ecommerceMultiAdd: entry<{ product: Item; label: string }[]>('ecommerceMultiAdd'),
  /** The line's `qty` is the number added. */
  ecommerceAddFromCart: entry<Item>('ecommerceAddFromCart'),
  /** The line's `qty` is the number removed. */
  ecommerceRemove: entry<Item>('ecommerceRemove'),
  ecommerceMultiRemove: entry<Item[]>('ecommerceMultiRemove'),
  ecommerceCartLoaded: entry<Item[]>('ecommerceCartLoaded'),
  ecommerceCheckoutOpen: entry<Item[]>('ecommerceCheckoutOpen'),
  ecommerceCheckoutClickOrder: entry<{ eventLabel: string; productList: Item[] }>('ecommerceCheckoutClickOrder'),
  ecommerceCheckoutOrderPlaced: entry<{ eventLabel: string; orderList: Item[] }>('ecommerceCheckoutOrderPlaced'),
}
/** Reports to the tag manager and the web counter. */
export const ecommerceTracker = () => ecommerce

const metrica = {
  reportEvent: phoneEntry<{ name: string; params?: object }>('reportEvent'),
  showProductDetailsEvent: phoneEntry<{ product: Item; processedPrice: number; breadcrumbs: string[] }>(
    'showProductDetailsEvent',
  ),
  addCartItemEventSingle: phoneEntry<{ product: Item; processedPrice: number }>('addCartItemEventSingle'),
  addCartItemEventFromLookProcessing: phoneEntry<{ selectedProductList: Item[]; failedItems: Item[] }>(
    'addCartItemEventFromLookProcessing',
  ),
  addCartItemEventFromCart: phoneEntry<Item>('addCartItemEventFromCart'),
  removeCartItemEventFromCart: phoneEntry<Item>('removeCartItemEventFromCart'),
  purchaseEvent: phoneEntry<{ order: Item; cartItems: Item[] }>('purchaseEvent'),
}
/** The phone app's own analytics; in a browser every call does nothing. */
export const appMetrica = () => metrica

// The tracker of customer events, which the shop's mailings rest on.
type Priced = { productSku: string; price: number }
/** `productSku` is that of the chosen size. */
export const trackProductViewed = entry<Priced>('trackProductViewed')
export const trackProductAddedToCart = entry<Priced>('trackProductAddedToCart')
export const trackLookAddedToCart = entry<{ selectedProducts: Item[]; failedItems: Item[] }>('trackLookAddedToCart')
export const marketingTrackCategoryView = entry<number | string>('marketingTrackCategoryView')
export const trackCartContents = entry<Item[]>('trackCartContents')
export const trackCartCleared = entry('trackCartCleared')
export const trackWishlistItems = entry<{ productList: Item[] }>('trackWishlistItems')
export const trackWishlistRemove = entry<Priced>('trackWishlistRemove')
/** A review was created by the customer with this contact id. */
export const trackReviewAdded = entry<string>('trackReviewAdded')
export const trackConfirmedEmail = entry<{ email: string }>('trackConfirmedEmail')
/** The customer's contact id, after a sign-in or registration and when a stored session begins. */
export const setTrackerContactId = entry<string>('setTrackerContactId')

interface Mark {
  key: string
  /** Tells apart several marks of one key. */
  uniqId?: string
  /** Now if left out; 0 is the start of the page load. */
  startTime?: number
}
export const perfMarkStart = entry<Mark>('perfMarkStart')
/** Ends the mark and reports its span, measured from `startTime` or the mark named `defaultStartName` if given. */
export const perfMarkEnd = entry<Mark & { defaultStartName?: string }>('perfMarkEnd')
/** Reports how long ago `startTime` was, in milliseconds since 1970. */
export const perfTrackExternal = entry<{ name: string; startTime: number }>('perfTrackExternal')
