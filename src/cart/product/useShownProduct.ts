import { until } from '@vueuse/core'
import { onBeforeMount, onBeforeUnmount, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import { newestOnly } from '@/core/newestOnly'
import type { Product } from '@/data/records/product'
import { useStore } from '@/data/store'
import { useSizeChange } from '@/product/useSizeChange'
import { notifyOfProduct } from './notifyOfProduct'
import type { OriginProductRef } from './OriginProductRef'

/**
 * Puts the product of the cart's dialog into the store: first the one that it was opened with, then the sizes and
 * colours chosen.
 */
export function useShownProduct(origin: OriginProductRef, close: () => void) {
  const { state, getters, dispatch } = useStore()
  const route = useRoute()
  const { path } = route
  const isLoading = ref(true)
  /** The customer is going to the product's page, which needs the product in the store. */
  const isGoToProduct = ref(false)
  const { sizeOnItsWay } = useSizeChange('Корзина :: Модальное окно продукта')

  /**
   * The size to begin with. A line of the cart keeps its size, and fails if the colour doesn't have it. For a new
   * product, any size that can be bought will do.
   */
  function findSize({ configurable_children = [] }: Product, label = '') {
    if (!label || !origin.item_id) return getters['product/availableProductSize'](label)
    const child = configurable_children.find(({ product_size_simple }) => product_size_simple === label)
    if (!child) throw new Error('Not found available product')
    return child.product_size
  }

  /** The line in the cart costs what the customer's segment pays. */
  async function askOwnPrice() {
    const productId = state.product.current?.childId
    if (productId) await dispatch('product/getPersonalDiscountSegment', { productId }).catch(() => {})
  }
  watch(sizeOnItsWay, size => size || askOwnPrice())

  async function setProduct({ url_key, size }: Pick<OriginProductRef, 'url_key' | 'size'>) {
    const isNewest = newestOnly(isLoading, 'product')
    isLoading.value = true
    try {
      const product = await dispatch('product/fetchOriginalProduct', { url_key })
      if (!isNewest()) return
      const selectSize = findSize(product, size)
      if (!selectSize) throw new Error('Not found available child product size')
      await dispatch('product/setupProduct', { selectSize })
      await askOwnPrice()
      if (isNewest() && !state.product.current) close()
    } catch {
      if (!isNewest()) return
      notifyOfProduct('error', 'Ошибка при загрузке продукта')
      close()
    } finally {
      if (isNewest()) isLoading.value = false
    }
  }

  /** Shows another colour in the size that is chosen now. */
  const changeColor = (url_key: string) =>
    setProduct({ url_key, size: (sizeOnItsWay.value ?? getters['product/chosenSize'])?.labelSize })

  /** Waits for the size that was tapped last. Gives true if it has loaded. */
  async function isSizeThere() {
    const tapped = sizeOnItsWay.value
    await until(sizeOnItsWay).toBeNull()
    return !tapped || tapped.childId === state.product.current?.childId
  }

  onBeforeMount(() => setProduct(origin))
  onBeforeUnmount(() => {
    newestOnly(isLoading, 'product')
    dispatch('product/resetPersonalDiscount')
    // After a navigation, the store may already have the next page's product.
    if (!isGoToProduct.value && route.path === path) dispatch('product/resetCurrentProduct')
  })

  return { isLoading, isGoToProduct, changeColor, isSizeThere }
}
