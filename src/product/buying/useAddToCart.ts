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
  const errorMessage = ref<string | null>(null)
  let errorAddToCartTimerId: ReturnType<typeof setTimeout> | undefined

  function forgetError() {
    clearTimeout(errorAddToCartTimerId)
    errorMessage.value = null
  }
  /** Never fails, and says whether it worked. */
  const { isBusy: isProcessAddingToCart, run: addToCart } = useBusy(
    async ({ product, contextInfo, price }: Addition) => {
      forgetError()
      try {
        await dispatch('basket/addItem', { product })
      } catch (failure) {
        // The customer is told already, and asked to sign in.
        if (isSessionOver(failureText(failure))) return false
        errorMessage.value = shownFailure(failure) || unavailableText
        errorAddToCartTimerId = setTimeout(forgetError, errorTime)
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

  return { errorMessage, forgetError, isProcessAddingToCart, addToCart }
}
