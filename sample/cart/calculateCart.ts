import type { CartData, CartItemData, CartMessage, CartTotals } from '@/data/records/cart'
import type { StockedProduct, StockedSize } from '../assortment/products'
import { priceOf } from '../product/priceOf'
import type { Cart, CartLine } from './carts'

/** Of one order. The least sum itself is not enough. */
const limits = { min_amount: 3000, max_amount: 300_000, qty_limit: 20 }

/** "%1" and "%2" are filled in by the app. */
const messages: CartMessage[] = [
  { code: 'need_select', message: 'Выберите товары для заказа' },
  { code: 'available_select', message: '%1 %2 для заказа' },
  { code: 'not_available', message: '%1 %2 для заказа' },
  { code: 'min_amount_error', message: 'Сумма заказа должна быть больше %1' },
  { code: 'max_amount_error', message: 'Заказ от %1 можно оплатить только картой на сайте' },
  { code: 'qty_limit_error', message: 'В одном заказе может быть не больше %1 вещей' },
]

interface FoundSize {
  product: StockedProduct
  size: StockedSize
}

/** What a cart holds and costs, with the prices and the stock of this moment. */
export function calculateCart({ id, lines }: Cart, findSize: (id: number) => FoundSize): CartData {
  const items = lines.map(line => calculateLine(line, findSize(line.productId)))
  const orderable = items.filter(({ error }) => !error)
  const sum = sumOf(orderable.map(line => line.row_total_with_discount))
  return {
    id,
    quote_id: id,
    items,
    items_qty: countPieces(items),
    ...limits,
    cart_messages: messages,
    global_messages: [],
    cart_global_messages: [],
    checkout_messages: [],
    errors: [],
    totals: calculateTotals(orderable),
    can_process_to_checkout: sum > limits.min_amount && countPieces(orderable) <= limits.qty_limit,
    is_enabled_quote_recommendation_block: false,
  }
}

function calculateLine({ id, productId, qty: wanted }: CartLine, { product, size }: FoundSize): CartItemData {
  const { record, categories } = product
  const left = size.inWarehouse
  const qty = left ? Math.min(wanted, left) : wanted
  const { regularPrice, specialPrice, price, discounts } = priceOf(product, size)
  return {
    item_id: id,
    product_id: productId,
    sku: record.sku,
    name: record.name,
    qty,
    image: record.image,
    url_key: record.url_key,
    size: String(size.value),
    product_size_text: size.label,
    color: record.option_text_color_swatches!,
    manufacturer_id: record.manufacturer_id,
    option_text_manufacturer: record.option_text_manufacturer,
    categories_full_names: categories.map(({ name }) => name).join('/'),
    idmfc: record.product_idfmc,
    product_idfmc: record.product_idfmc,
    regular_price: regularPrice,
    special_price: specialPrice,
    price_per_unit: price,
    row_total_original: regularPrice * qty,
    row_total_with_discount: price * qty,
    row_correct_total: price * qty,
    discount_info: discounts.map(({ title, amount }) => ({ title, amount: amount * qty })),
    available_stocks: left ? [{ source_code: 'warehouse', frontend_title: 'Интернет-магазин' }] : [],
    error: left ? '' : 'Этого размера больше нет в наличии',
    warning: qty < wanted ? `Осталось только ${left} шт.` : '',
  }
}

export function calculateTotals(lines: CartItemData[]): CartTotals {
  const original = sumOf(lines.map(line => line.row_total_original))
  const total = sumOf(lines.map(line => line.row_total_with_discount))
  const discounts = lines.flatMap(line => line.discount_info)
  const info = [...new Set(discounts.map(({ title }) => title))].map(title => ({
    title,
    amount: sumOf(discounts.filter(discount => discount.title === title).map(({ amount }) => amount)),
  }))
  return {
    total_segments: [
      { code: 'original_subtotal', title: 'Стоимость товаров', value: original },
      { code: 'discount_info', title: 'Скидка', value: total - original, extension_attributes: { info } },
      { code: 'grand_total', title: 'Итог', value: total },
    ],
    discount_amount: total - original,
  }
}

const sumOf = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0)
const countPieces = (lines: CartItemData[]) => sumOf(lines.map(({ qty }) => qty))
