import { useRouter } from 'vue-router'
import { ecommerceTracker } from '@/analytics/trackers'
import type { Prepared } from '@/data/products/prepareProduct'
import type { AnyTileProduct } from '@/data/products/tileFields'
import { useStore } from '@/data/store'
import { productForAnalytics } from './productForAnalytics'

interface ClickedTile {
  product: Prepared<AnyTileProduct>
  /** The list that the click is reported for. */
  widget: string
  /** Of the picture that the tile shows. */
  width: number
  height: number
}

/** A tile's links open the product with the tile's own picture, which stands there until the page has loaded. */
export function useProductClick(tile: () => ClickedTile) {
  const { dispatch } = useStore()
  const router = useRouter()

  return async function openProduct(event: MouseEvent, path: string) {
    const { widget, ...preview } = tile()
    void ecommerceTracker().ecommerceProductClicks({ product: productForAnalytics(preview.product), widget })
    const isForNewTab = event.ctrlKey || event.metaKey || event.shiftKey
    if (!path || isForNewTab) return
    event.preventDefault()
    await dispatch('product/setupPreviewProduct', preview).catch(() => {}) // without it, the page opens all the same
    router.push(path)
  }
}
