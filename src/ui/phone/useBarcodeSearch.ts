/*
 * Asks the store for the product's path by its code and hands that to the router; a failure of
 * either step ends as a notice.
 */
import { useRouter } from 'vue-router'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'

/** Opens the page of the product that has this code, scanned or typed. */
export function useBarcodeSearch() {
  const { dispatch } = useStore()
  const router = useRouter()
  return async (code: string) => {
    try {
      const path = await dispatch('product/getProductByBarCode', code)
      // "product/shirt" and "shirt" both lead to "/product/shirt"; without a path nothing opens.
      if (path) await router.push(`/product/${path.replace('product/', '')}`)
    } catch (failure) {
      const context = 'Сканирование кода :: Ошибка получения продукта по бар коду'
      await notify('error', failureText(failure), context, { action1: { label: 'ОК', action: 'close' } })
    }
  }
}
