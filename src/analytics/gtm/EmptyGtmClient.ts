/*
 * Accepts each call of a tag manager's client and does nothing, so callers such as `report`
 * needn't ask whether there is one.
 */
import type { TagManagerClient } from './TagManagerClient'

/**
 * Returns undefined, which callers may await like a promise.
 */
const nothing = () => {}

/** Used when the shop has no tag manager. */
export const EmptyGtmClient: TagManagerClient = {
  setGtmUserId: nothing,
  ecommercePromoClick: nothing,
  ecommerceProductClicks: nothing,
  ecommerceCartLoaded: nothing,
  ecommerceDetail: nothing,
  ecommerceAdd: nothing,
  ecommerceRemove: nothing,
  ecommerceCheckoutOpen: nothing,
  ecommerceCheckoutClickOrder: nothing,
  ecommerceCheckoutOrderPlaced: nothing,
  sendEvent: nothing,
  trackEvent: nothing,
  defaultTrackView: nothing,
}
