import { onBeforeMount, onBeforeUnmount, ref } from 'vue'
import { useRoute } from 'vue-router'
import { $bus } from '@/core/application'
import type { BusEvents } from '@/core/bus'
import { newestOnly } from '@/core/newestOnly'
import type { Product, ProductSize } from '@/data/records/product'
import { useStore } from '@/data/store'
import { notifyOfProduct } from './notifyOfProduct'
import type { OriginProductRef } from './OriginProductRef'

/** Holds a product in the store for the cart's dialog: first the one that opened it, then the sizes and colours chosen. */
export function useShownProduct(origin: OriginProductRef, close: () => void) {
  const { state, getters, dispatch } = useStore()
  const route = useRoute()
  const { path } = route
  const isLoading = ref(true)
  /** The store's product stays for the page that the customer goes to. */
  const isGoToProduct = ref(false)
  let sizeChange: Promise<unknown> = Promise.resolve()

  function findSize({ configurable_children = [] }: Product, label?: string | null) {
    if (!label) return getters['product/availableProductSize']()
    const child = configurable_children.find(({ product_size_simple }) => product_size_simple === label)
    if (!child) throw new Error('Not found available product')
    return child.product_size
  }

  async function setProduct({ url_key = origin.url_key, size = origin.size }: Partial<OriginProductRef> = {}) {
    const isNewest = newestOnly(isLoading, 'product')
    isLoading.value = true
    try {
      const product = await dispatch('product/fetchOriginalProduct', { url_key })
      if (!isNewest()) return
      const selectSize = findSize(product, size)
      if (!selectSize) throw new Error('Not found available child product size')
      await dispatch('product/setupProduct', { selectSize })
      if (isNewest() && !state.product.current) close()
    } catch {
      if (!isNewest()) return
      notifyOfProduct('error', 'Ошибка при загрузке продукта')
      close()
    } finally {
      if (isNewest()) isLoading.value = false
    }
  }

  /** Until it has loaded, the dialog shows the size before it, and so it does after a failure. */
  function onProductSizeChanged(change: BusEvents['filter-changed-product']) {
    if (change.isSetupProduct === false) return
    const { valueSize } = change.productSize as ProductSize
    const loading = dispatch('product/setupProduct', { selectSize: valueSize })
    sizeChange = loading
    loading.catch(failure => {
      console.error(failure)
      if (sizeChange === loading) sizeChange = Promise.resolve()
    })
  }

  onBeforeMount(() => {
    $bus.$on('filter-changed-product', onProductSizeChanged)
    setProduct()
  })
  onBeforeUnmount(() => {
    $bus.$off('filter-changed-product', onProductSizeChanged)
    newestOnly(isLoading, 'product')
    // Another page may hold its own product there by now.
    if (!isGoToProduct.value && route.path === path) dispatch('product/resetCurrentProduct')
  })

  return {
    isLoading,
    isGoToProduct,
    setProduct,
    /** Resolves once the chosen size is the store's. */
    whenSizeIsThere: () => sizeChange,
  }
}
