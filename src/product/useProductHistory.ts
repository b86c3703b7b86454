import { onMounted, shallowRef } from 'vue'
import { whenIdle } from '@/core/whenIdle'
import type { Product } from '@/data/records/product'
import { useStore } from '@/data/store'
import { firstInteraction } from '@/ui/firstInteraction'

/** "YYYY-MM-DD HH:MM:SS" by Moscow's clock, which is three hours ahead of UTC all year. */
const currentDate = (now = Date.now()) => new Date(now + 3 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')

/** What the customer looked at before. The product that is shown joins the list. */
export function useProductHistory(idfmc: () => string | undefined) {
  const { dispatch } = useStore()
  const productsHistory = shallowRef<Product[]>([])

  async function initProductHistory() {
    const shown = idfmc()
    if (!shown) return
    const entry = { idfmc: shown, visit_date: currentDate() }
    const [products] = await Promise.allSettled([
      dispatch('product/getProductsOfHistory', shown),
      dispatch('product/addProductToLocalStorage', entry),
    ])
    productsHistory.value = products.status === 'fulfilled' ? products.value : []
  }
  // The list stands at the end of the page: its code can wait until the customer does something.
  onMounted(() => firstInteraction().then(() => whenIdle(initProductHistory)))
  return { productsHistory }
}
