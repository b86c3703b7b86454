import { appMetrica, ecommerceTracker, trackLookAddedToCart } from '@/analytics/trackers'
import type { Store } from '@/data/store'
import type { LookSelectedProduct } from './look'

/** Puts chosen sizes of an outfit into the cart. Gives what was not added. */
export async function addLookToCart({ dispatch }: Store, products: LookSelectedProduct[]) {
  const { failed_items: failedItems } = await dispatch('basket/addItems', { products })
  void ecommerceTracker().ecommerceMultiAdd(products)
  appMetrica().addCartItemEventFromLookProcessing({ selectedProductList: products, failedItems })
  trackLookAddedToCart({ selectedProducts: products, failedItems })
  return failedItems
}
