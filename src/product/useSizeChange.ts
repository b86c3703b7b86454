import { onBeforeMount, onBeforeUnmount, ref, shallowRef } from 'vue'
import { $bus } from '@/core/application'
import type { BusEvents } from '@/core/bus'
import { newestOnly } from '@/core/newestOnly'
import type { ProductSize } from '@/data/records/product'
import { useStore } from '@/data/store'
import { useAdmissionCollections } from './useAdmissionCollections'

/** Lays another size over the page's product when the size block, or the reservation, asks for it. */
export function useSizeChange() {
  const { state, dispatch } = useStore()
  const { isAdmissionNotification } = useAdmissionCollections()
  const isShowLoaderOnSizeBlock = ref(false)
  /** Sold out everywhere: the customer may ask to hear when it is back. */
  const unavailableSize = shallowRef<ProductSize | null>(null)

  async function onAfterProductChanged(change: BusEvents['filter-changed-product']) {
    const { isSetupProduct = true, isNeedCheckAvailable = true } = change
    const productSize = change.productSize as ProductSize | undefined
    if (!productSize) return
    const isNewest = newestOnly(unavailableSize, 'size')
    try {
      if (isSetupProduct) {
        isShowLoaderOnSizeBlock.value = true
        await dispatch('product/setupProduct', { selectSize: productSize.valueSize })
      }
      if (!isNewest() || !isNeedCheckAvailable) return
      if (isAdmissionNotification(state.product.current, productSize)) unavailableSize.value = productSize
    } catch (failure) {
      console.error(failure)
    } finally {
      if (isNewest()) isShowLoaderOnSizeBlock.value = false
    }
  }
  onBeforeMount(() => $bus.$on('filter-changed-product', onAfterProductChanged))
  onBeforeUnmount(() => $bus.$off('filter-changed-product', onAfterProductChanged))

  return { isShowLoaderOnSizeBlock, unavailableSize }
}
