import { sendGtmEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import type { ProductSize } from '@/data/records/product'

/** Asks whoever holds the product to lay another size over it. A tap on the chosen one may offer to wait for it. */
export function changeSize(productSize: ProductSize, isSelected: boolean) {
  $bus.$emit('filter-changed-product', { productSize, isSetupProduct: !isSelected })
  if (!isSelected) sendGtmEvent({ event: 'changeSize', label: `Выбор размера / ${productSize.labelSize}` })
}
