import { prepareProduct } from '@/data/products/prepareProduct'
import type { SegmentProduct } from '@/data/products/tileFields'
import { useStore } from '@/data/store'
import { useClock } from '@/ui/useClock'

/** Gives products of segments their links and the same price as on their pages. */
export function useSegmentProducts() {
  const { state, getters } = useStore()
  const now = useClock()
  return <T extends SegmentProduct>(product: T) =>
    prepareProduct({
      product: { ...product, price_rule: product.price_rule || product.sale_price },
      baseUrl: state.config.baseUrl,
      prefixUrl: getters['geo/getPrefixUrl'],
      currentTimeStamp: now(),
    })
}
