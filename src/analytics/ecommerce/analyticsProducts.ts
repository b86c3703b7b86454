import { getProductActualPrice } from '@/data/products/productPrices'
import type { CartItemData } from '@/data/records/cart'
import type { CreatedOrder } from '@/data/records/checkout'
import type { PartialProduct, Product } from '@/data/records/product'

/**
 * A product, a line of the cart or an ordered item, in the form that trackers expect. Fields without a value are left
 * out.
 */
export interface AnalyticsProduct {
  name: string
  /** The code of the model. */
  id: number | string
  price: number
  sku?: string
  quantity: number
  brand: string
  category?: string
  /** The label of the size. */
  variant?: string
  color?: string
  list?: 'product' | 'cart'
  /** The place of a line in the cart. */
  position?: string
  idfmc?: string
  coupon?: string
}

/** The names of option values, by their ids. */
export interface Labels {
  manufacturers: Record<string, string>
  colors: Record<string, { label: string }>
}

type Branded = Pick<Product, 'option_text_manufacturer' | 'manufacturer' | 'manufacturer_id'>

function brandOf({ option_text_manufacturer, manufacturer, manufacturer_id }: Branded, { manufacturers }: Labels) {
  if (option_text_manufacturer) return option_text_manufacturer
  if (manufacturer && Number.isNaN(Number(manufacturer))) return String(manufacturer)
  return manufacturers[manufacturer_id ?? ''] ?? 'empty'
}

const colorOf = ({ option_text_color_swatches, color_swatches }: PartialProduct, { colors }: Labels) =>
  option_text_color_swatches || colors[color_swatches ?? '']?.label

const codeOf = (idfmc?: string) => Number.parseInt(idfmc ?? '', 10)

const describe = (product: PartialProduct, labels: Labels) => {
  const category = product.category?.at(-1)?.name
  const color = colorOf(product, labels)
  return {
    name: product.name,
    id: codeOf(product.product_idfmc),
    price: getProductActualPrice(product),
    sku: product.sku,
    quantity: 1,
    ...(category && { category }),
    ...(color && { color }),
  }
}

/** A product in a list. */
export function listedProduct(product: PartialProduct, labels: Labels): AnalyticsProduct {
  const variant = product.product_size_simple || product.options?.find(({ label }) => label === 'Размер')?.value
  return { ...describe(product, labels), brand: brandOf(product, labels), ...(variant && { variant }) }
}

/** A product on its own page. */
export function shownProduct(product: PartialProduct, labels: Labels): AnalyticsProduct {
  const { product_size_simple: variant, option_text_manufacturer, manufacturer } = product
  // The list of brands may load later than the first product.
  const brand = option_text_manufacturer || (labels.manufacturers[manufacturer ?? ''] ?? 'empty')
  return { ...describe(product, labels), brand, list: 'product', ...(variant && { variant }) }
}

export const cartProduct = (line: CartItemData, labels: Labels): AnalyticsProduct => ({
  name: line.name,
  id: codeOf(line.idmfc),
  price: line.row_total_with_discount,
  sku: line.sku,
  brand: brandOf(line, labels),
  color: line.color,
  variant: line.size,
  category: line.categories_full_names,
  list: 'cart',
  quantity: line.qty,
  position: line.available_stocks.map(stock => stock.frontend_title).join(' / ') || 'Нет в наличии',
})

/** A line of the cart whose order is about to be placed. */
export const orderedLine = (line: CartItemData, labels: Labels): AnalyticsProduct => ({
  name: line.name,
  id: line.idmfc,
  price: line.row_total_with_discount,
  sku: line.sku,
  brand: brandOf(line, labels),
  variant: line.size,
  quantity: line.qty,
})

/** Fields of an order's items that only trackers need. */
interface PlacedItem extends Branded {
  name: string
  product_idfmc: string
  row_total_with_discount: number
  child_sku: string
  qty_ordered: number
  product_options?: { attributes_info?: { label: string; option_text: string }[] }
}
export interface PlacedOrder extends CreatedOrder {
  coupon_code?: string
  preparedItems: AnalyticsProduct[]
}

export function placedOrder(order: Omit<PlacedOrder, 'preparedItems'>, labels: Labels): PlacedOrder {
  const items = order.items as unknown as PlacedItem[]
  const preparedItems = items.map(item => ({
    name: item.name,
    id: item.product_idfmc,
    price: item.row_total_with_discount,
    sku: item.child_sku,
    brand: brandOf(item, labels),
    variant: item.product_options?.attributes_info?.find(({ label }) => label === 'Размер')?.option_text ?? '',
    quantity: item.qty_ordered,
    idfmc: item.product_idfmc,
    coupon: order.coupon_code,
  }))
  return { ...order, preparedItems }
}
