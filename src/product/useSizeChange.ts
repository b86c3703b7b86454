import {
  type InjectionKey,
  inject,
  onBeforeMount,
  onBeforeUnmount,
  provide,
  type ShallowRef,
  shallowRef,
  watch,
} from 'vue'
import { $bus } from '@/core/application'
import type { BusEvents } from '@/core/bus'
import { newestOnly } from '@/core/newestOnly'
import { notify } from '@/data/notify'
import type { ProductSize } from '@/data/records/product'
import { useStore } from '@/data/store'
import { useAdmissionCollections } from './useAdmissionCollections'

const sizeOnItsWayKey: InjectionKey<ShallowRef<ProductSize | null>> = Symbol('size')
/** The size that the customer has tapped, while its price and stock load. It shows as chosen at once. */
export const useSizeOnItsWay = () => inject(sizeOnItsWayKey, () => shallowRef(null), true)

/** Gives the store's product another size when the customer taps it. `place` is for the log. */
export function useSizeChange(place: string) {
  const { state, dispatch } = useStore()
  const { isAdmissionNotification } = useAdmissionCollections()
  const sizeOnItsWay = shallowRef<ProductSize | null>(null)
  provide(sizeOnItsWayKey, sizeOnItsWay)
  /** A size that is sold out everywhere: the customer may ask to hear when it is back. */
  const unavailableSize = shallowRef<ProductSize | null>(null)
  // If another product opens meanwhile, the question must not appear on its page.
  watch(
    () => state.product.current?.id,
    () => {
      unavailableSize.value = null
    },
  )

  async function onAfterProductChanged(change: BusEvents['filter-changed-product']) {
    const { isSetupProduct = true, isNeedCheckAvailable = true } = change
    const productSize = change.productSize as ProductSize | undefined
    if (!productSize) return
    const isNewest = newestOnly(unavailableSize, 'size')
    const productId = state.product.current?.id
    const isWanted = () => isNewest() && state.product.current?.id === productId
    try {
      // A tap on the size that still shows cancels the one that is loading.
      if (isSetupProduct || sizeOnItsWay.value) {
        sizeOnItsWay.value = productSize
        await dispatch('product/setupProduct', { selectSize: productSize.valueSize })
      }
      if (!isWanted() || !isNeedCheckAvailable) return
      if (isAdmissionNotification(state.product.current, productSize)) unavailableSize.value = productSize
    } catch (failure) {
      console.error(failure)
      // The size before stays chosen, and the customer is told.
      if (isWanted()) notify('error', 'Не удалось выбрать размер. Попробуйте ещё раз', `${place} :: Выбор размера`)
    } finally {
      if (isNewest()) sizeOnItsWay.value = null
    }
  }
  onBeforeMount(() => $bus.$on('filter-changed-product', onAfterProductChanged))
  onBeforeUnmount(() => $bus.$off('filter-changed-product', onAfterProductChanged))

  return { sizeOnItsWay, unavailableSize }
}
