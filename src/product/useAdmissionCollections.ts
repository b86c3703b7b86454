/*
 * Decides whether a customer may ask to be told when a size is back: its collection must be named
 * in the configuration, and it can be bought neither online nor in a store.
 */
import { computed } from 'vue'
import type { Product, ProductSize } from '@/data/records/product'
import { useStore } from '@/data/store'

/** The collections whose sizes customers can wait for, as named by the back office. */
export function useAdmissionCollections() {
  const { getters } = useStore()
  const configAdmissionCollections = computed(() =>
    String(getters['configs/getConfigByKey']('admissionCollections') ?? ''),
  )
  const canSelectCurrentSize = (size: ProductSize) =>
    size.sizeAvailableForOnlineBuy || size.sizeAvailableForOfflineBuyInStore
  // The check for a collection comes first because every text includes the empty string.
  const isAdmissionNotification = (product: Product | null, size: ProductSize) =>
    !!product?.product_collection &&
    configAdmissionCollections.value.includes(product.product_collection) &&
    !canSelectCurrentSize(size)
  return { configAdmissionCollections, canSelectCurrentSize, isAdmissionNotification }
}
