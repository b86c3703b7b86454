/*
 * Tells the delivery line of an order from its products, and picks the picture for either. The
 * line's `simple_sku` is compared with the SKU in the store's config; a match gets a fixed
 * placeholder, while another line gets its own image through `getProductImageUrl`.
 */
import { computed } from 'vue'
import { getProductImageUrl } from '@/core/getProductImageUrl'
import type { OrderedItem } from '@/data/records/checkout'
import { useStore } from '@/data/store'

interface Line extends Pick<OrderedItem, 'product_options'> {
  /** A path below "/catalog/product". */
  image?: string
}

/** An order may have a line that isn't a product, but the delivery. */
export function useProductDelivery() {
  const { state } = useStore()
  const deliveryPlaceholderLink = '/assets/images/placeholders/delivery_placeholder.png'
  // Computed, so a later change of the config is followed.
  const productDeliverySku = computed(() => state.config.entities.product.productDeliverySku)
  const isProductDelivery = ({ product_options }: Pick<Line, 'product_options'>) =>
    product_options.simple_sku === productDeliverySku.value
  const productImageLink = (line: Line) =>
    isProductDelivery(line) ? deliveryPlaceholderLink : getProductImageUrl(line.image, 70, 105)
  return { deliveryPlaceholderLink, productDeliverySku, isProductDelivery, productImageLink }
}
