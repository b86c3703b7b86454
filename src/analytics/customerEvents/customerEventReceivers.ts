/*
 * Writes what a customer does into window.customerEvents, the list that the mailings' script takes
 * over. The receivers shape what they are told into plain records and hand them to send, which
 * asks start first. Once per application, start creates the list, loads the script and listens for
 * the sign-out; in a shop without the setting, nothing is recorded.
 */
import { $bus, getStore } from '@/core/application'
import { getProductActualPrice } from '@/data/products/productPrices'
import type { CartItemData } from '@/data/records/cart'
import type { PartialProduct } from '@/data/records/product'
import { loadScript } from '../loadScript'
import { onePerApplication } from '../onePerApplication'
import type { Receivers } from '../receivers'

declare global {
  interface Window {
    /** What customers do, in order. The shop's mailings depend on this tracker; its script takes over the list. */
    customerEvents?: object[]
  }
}

/** Starts the tracker. Gives false if the shop doesn't use it. */
const start = onePerApplication(() => {
  const { customerEvents } = getStore().state.config.trackers
  if (!customerEvents) return false
  window.customerEvents ??= []
  loadScript(customerEvents.script, 'customer-events').catch(() => {})
  // The next person at this device may be another customer.
  $bus.$on('user-after-logout', () => {
    // Emptied first and in place: the script may hold this same array, and clearing it later would
    // remove customerForgotten as well.
    window.customerEvents!.length = 0
    send('customerForgotten')
  })
  return true
})

/**
 * `at` counts milliseconds from the page's time origin, so 1500.4 after an origin of 1700000000000
 * becomes 1700000001500. start() has to come first, since it creates the list.
 */
function send(event: string, record: object = {}, at = performance.now()) {
  if (start()) window.customerEvents!.push({ event, time: Math.round(performance.timeOrigin + at), ...record })
}

const ofTile = (product: PartialProduct) => ({ productSku: product.sku, price: getProductActualPrice(product) })
const ofLine = ({ sku, price_per_unit, qty }: CartItemData) => ({ productSku: sku, price: price_per_unit, qty })

/** The chosen sizes of a look, without those that could not be added. */
function ofLook({ selectedProducts, failedItems }: { selectedProducts: object[]; failedItems?: object[] }) {
  // A failed item's simple_sku is compared with product_idfmc, so a failed "200" drops the whole
  // product 200.
  const failed = ((failedItems ?? []) as { simple_sku: string }[]).map(({ simple_sku }) => simple_sku)
  return (selectedProducts as { product: PartialProduct; size_id: number }[])
    .filter(({ product }) => !failed.includes(product.product_idfmc ?? ''))
    .map(({ product, size_id }) => {
      // A size_id of 42 finds the child whose product_size is 42 and gives its sku, such as
      // 100-42. Without a match, the product's own sku stays.
      const size = product.configurable_children?.find(({ product_size }) => product_size === size_id)
      return { ...ofTile(product), productSku: size?.sku ?? product.sku }
    })
}

export const customerEventReceivers = {
  trackProductViewed: (product, at) => send('productViewed', product, at),
  trackProductAddedToCart: (product, at) => send('productAddedToCart', product, at),
  trackLookAddedToCart: (added, at) => send('lookAddedToCart', { products: ofLook(added) }, at),
  marketingTrackCategoryView: (categoryId, at) => send('categoryViewed', { categoryId }, at),
  trackCartContents: (lines, at) => send('cartChanged', { products: (lines as CartItemData[]).map(ofLine) }, at),
  trackCartCleared: (_, at) => send('cartCleared', {}, at),
  trackWishlistItems: ({ productList }, at) =>
    send('wishlistShown', { products: (productList as PartialProduct[]).map(ofTile) }, at),
  trackWishlistRemove: (product, at) => send('wishlistRemoved', product, at),
  trackReviewAdded: (contactId, at) => send('reviewAdded', { contactId }, at),
  trackConfirmedEmail: (confirmed, at) => send('emailConfirmed', confirmed, at),
  setTrackerContactId: (contactId, at) => send('customerKnown', { contactId }, at),
} satisfies Receivers
