/*
 * Sends one product view to several trackers, each in the form it takes. The price and the
 * breadcrumbs come from the store's getters, not from `product`, so the store must already hold
 * the same product when this is called.
 */
import {
  adjustTrackEvent,
  appMetrica,
  ecommerceTracker,
  trackProductViewed,
  trackRrocketEvent,
  trackVkEvent,
} from '@/analytics/trackers'
import type { Product } from '@/data/records/product'
import type { Getters } from '@/data/store'

/** Tells the trackers which product is looked at, and what this customer would pay for it. */
export function reportProductView(product: Product, getters: Getters) {
  const price = getters['product/totalAmountWithDiscountAndAvailableBonuses']
  adjustTrackEvent('productDetail')
  // A shallow copy: fields that a tracker sets on it don't reach the store's product, but nested
  // objects are still shared.
  trackRrocketEvent({ event: 'groupView', content: { ...product } })
  trackVkEvent({ event: 'productView', content: { product: { ...product } } })
  ecommerceTracker().ecommerceDetail(product)
  trackProductViewed({ productSku: product.childSku ?? '', price })
  const breadcrumbs = getters['product/getProductBreadcrumbs'].map(({ name }) => name)
  appMetrica().showProductDetailsEvent({ product, processedPrice: price, breadcrumbs })
}
