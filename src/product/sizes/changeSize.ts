import { sendGtmEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import type { ProductSize } from '@/data/records/product'

/**
 * Asks the owner of the product to show another size. A tap on the chosen one, if it is gone, may offer to wait for it.
 */
export function changeSize(productSize: ProductSize, isSelected: boolean) {
  $bus.$emit('filter-changed-product', { productSize, isSetupProduct: !isSelected })
  if (!isSelected) sendGtmEvent({ event: 'changeSize', label: `Выбор размера / ${productSize.labelSize}` })
}
