import { type Ref, watch } from 'vue'
import type { Product } from '@/data/records/product'
import { useStore } from '@/data/store'
import { useIsMounted } from '@/ui/useIsMounted'

/** Tells the trackers of each product that is looked at, once, when its price is known. */
export function useProductView(product: Readonly<Ref<Product | null>>) {
  const { state, getters } = useStore()
  const { isMounted } = useIsMounted()
  let reported = 0

  async function report(viewed: Product) {
    reported = viewed.id
    const { reportProductView } = await import('./reportProductView')
    reportProductView(viewed, getters)
  }
  watch(
    () => isMounted.value && state.product.isFinalToPayPriceCalculated && product.value?.id,
    id => {
      if (id && id !== reported) report(product.value!).catch(() => {})
    },
  )
}
