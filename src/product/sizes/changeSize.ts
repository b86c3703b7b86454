import { sendGtmEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import type { ProductSize } from '@/data/records/product'

/** Asks whoever holds the product to lay another size over it. */
export function changeSize(productSize: ProductSize, selected?: ProductSize | null) {
  if (productSize.valueSize === selected?.valueSize) return
  $bus.$emit('filter-changed-product', { productSize })
  sendGtmEvent({ event: 'changeSize', label: `Выбор размера / ${productSize.labelSize}` })
}
