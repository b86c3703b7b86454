import { until } from '@vueuse/core'
import { onBeforeMount, onBeforeUnmount, ref } from 'vue'
import { useRoute } from 'vue-router'
import { newestOnly } from '@/core/newestOnly'
import type { Product } from '@/data/records/product'
import { useStore } from '@/data/store'
import { useSizeChange } from '@/product/useSizeChange'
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
  const { sizeOnItsWay } = useSizeChange('Корзина :: Модальное окно продукта')

  /** A line keeps its size, or can't have the colour. What is new has the wanted size if it can be bought. */
  function findSize({ configurable_children = [] }: Product, label = '') {
    if (!label || !origin.item_id) return getters['product/availableProductSize'](label)
    const child = configurable_children.find(({ product_size_simple }) => product_size_simple === label)
    if (!child) throw new Error('Not found available product')
    return child.product_size
  }

  async function setProduct({ url_key, size }: Pick<OriginProductRef, 'url_key' | 'size'>) {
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

  /** Another colour, in the size that is chosen now. */
  const changeColor = (url_key: string) =>
    setProduct({ url_key, size: (sizeOnItsWay.value ?? getters['product/chosenSize'])?.labelSize })

  /** Waits for the size that was tapped last, and says whether it has come. */
  async function isSizeThere() {
    const tapped = sizeOnItsWay.value
    await until(sizeOnItsWay).toBeNull()
    return !tapped || tapped.childId === state.product.current?.childId
  }

  onBeforeMount(() => setProduct(origin))
  onBeforeUnmount(() => {
    newestOnly(isLoading, 'product')
    // Another page may hold its own product there by now.
    if (!isGoToProduct.value && route.path === path) dispatch('product/resetCurrentProduct')
  })

  return { isLoading, isGoToProduct, changeColor, isSizeThere }
}
