import { appMetrica, ecommerceTracker, trackLookAddedToCart } from '@/analytics/trackers'
import type { Store } from '@/data/store'
import type { LookSelectedProduct } from './look'

/** Puts the chosen sizes of a look into the cart. Gives those that were refused. */
export async function addLookToCart({ dispatch }: Store, products: LookSelectedProduct[]) {
  const { failed_items: failedItems } = await dispatch('basket/addItems', { products })
  void ecommerceTracker().ecommerceMultiAdd(products)
  appMetrica().addCartItemEventFromLookProcessing({ selectedProductList: products, failedItems })
  trackLookAddedToCart({ selectedProducts: products, failedItems })
  return failedItems
}
