/*
 * Passes one addition on to each tracker in the form that it takes. useAddToCart loads it only
 * once the product is in the cart.
 */
import { requestAdriverPixel } from '@/analytics/adriverPixel'
import {
  adjustTrackEvent,
  appMetrica,
  ecommerceTracker,
  trackProductAddedToCart,
  trackRrocketEvent,
  trackVkEvent,
} from '@/analytics/trackers'
import type { ProductToAdd } from '@/data/modules/basket/basket.lines'
import type { Product } from '@/data/records/product'

/** Tells the trackers that a product has come into the cart. */
export function reportAddition(product: Product & ProductToAdd, price: number) {
  // The calls run in order and none is guarded, so one that throws ends the report; the caller
  // ignores that.
  trackProductAddedToCart({ productSku: product.childSku, price })
  appMetrica().addCartItemEventSingle({ product, processedPrice: price })
  requestAdriverPixel('knopka_korzina')
  trackRrocketEvent({ event: 'addToBasket', content: product })
  trackVkEvent({ event: 'addToBasket', content: { product } })
  ecommerceTracker().ecommerceAdd(product)
  adjustTrackEvent('addToCart')
}
