import { onBeforeUnmount, ref } from 'vue'
import { failureText } from '@/core/failureText'
import { shownFailure, unavailableText } from '@/core/shownFailure'
import { isSessionOver } from '@/data/clients/isSessionOver'
import type { ProductToAdd } from '@/data/modules/basket/basket.lines'
import { notify } from '@/data/notify'
import type { Product } from '@/data/records/product'
import { useStore } from '@/data/store'
import { toCart } from '@/data/toCart'
import { useBusy } from '@/ui/useBusy'

/** How long the reason of a failure stays under the button. */
const errorTime = 10_000

interface Addition {
  product: Product & ProductToAdd
  /** Where it happened, for the log. */
  contextInfo: string
  /** What the customer pays; if left out, the price on the product's page. */
  price?: number
}

/** Puts one product into the cart and says what became of it. Each button has its own. */
export function useAddToCart() {
  const { getters, dispatch } = useStore()
  /** While an error shows, nothing is added. */
  const errorMessage = ref<string | null>(null)
  let errorAddToCartTimerId: ReturnType<typeof setTimeout> | undefined

  /** Never fails, and says whether it worked. */
  const { isBusy: isProcessAddingToCart, run: addToCart } = useBusy(
    async ({ product, contextInfo, price }: Addition) => {
      if (errorMessage.value) return false
      try {
        await dispatch('basket/addItem', { product })
      } catch (failure) {
        // Who has signed in again can press at once.
        if (isSessionOver(failureText(failure))) return false
        errorMessage.value = shownFailure(failure) || unavailableText
        errorAddToCartTimerId = setTimeout(() => {
          errorMessage.value = null
        }, errorTime)
        return false
      }
      const message = `"${product.name}" успешно добавлен в корзину`
      notify('success', message, `${contextInfo} :: Успешное добавление в корзину`, {
        action1: { label: 'OK' },
        action2: toCart,
      })
      const paid = price ?? getters['product/totalAmountWithDiscountAndAvailableBonuses']
      // The product is in the cart, even if the report fails.
      import('./reportAddition').then(({ reportAddition }) => reportAddition(product, paid)).catch(() => {})
      return true
    },
  )
  onBeforeUnmount(() => clearTimeout(errorAddToCartTimerId))

  return { errorMessage, isProcessAddingToCart, addToCart }
}
