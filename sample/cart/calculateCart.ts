/*
 * Turns the stored lines of a cart into the priced cart that the app shows. Each line is looked up
 * by its size, cut to the stock and priced for the buyer; the lines without an error then go into
 * the totals and into the check of the limits. The result is worked out anew on each call and the
 * stored lines keep the quantity that was asked for, so a line that was cut can grow again when
 * the stock allows it.
 */
import type { CartData, CartItemData, CartMessage, CartWarningMessage } from '@/data/records/cart'
import type { Customer } from '@/data/records/customer'
import type { Call } from '../answers'
import type { StockedProduct, StockedSize } from '../assortment/products'
import { type Buyer, customerPrice } from '../product/customerPrice'
import { calculateTotals, countPieces, priceOfAll } from './calculateTotals'
import type { Cart, CartLine } from './carts'
import { findSize } from './stock'
import { warehouseOf } from './warehouseOf'

/** Limits of one order. It has to cost more than `min_amount`. */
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

/** Refuses a checkout if the cart has changed since it began. */
export const outdatedText = 'Корзина изменилась. Вернитесь в неё и оформите заказ ещё раз'
const checkoutMessages: CartWarningMessage[] = [{ type: 'checkout', code: 'cart_outdated', message: outdatedText }]
const splitWarning: CartWarningMessage = {
  type: 'global',
  code: 'default',
  message: 'Обувь едет с другого склада: вы получите два заказа, каждый в свой день',
}

/**
 * The lookup is passed in with the buyer, so the calculation itself doesn't need a shop; the tests
 * hand over a plain function instead.
 */
interface CartBuyer extends Buyer {
  findSize: (id: number) => { product: StockedProduct; size: StockedSize }
  cityId?: number
}

/**
 * Binds the stock and the clock to the shop of the call. This `findSize` throws a Refusal for an
 * unknown id, so a single such line makes the whole calculation fail.
 */
export const buyerOf = ({ shop, cityId }: Call, customer?: Customer): CartBuyer => ({
  findSize: id => findSize(shop, id),
  cityId,
  customer,
  now: shop.now(),
})

/** Lines with the prices and the stock of this moment. */
export const calculateLines = (lines: CartLine[], buyer: CartBuyer) => lines.map(line => calculateLine(line, buyer))

/** What a cart holds and costs. */
export function calculateCart({ id, lines }: Cart, buyer: CartBuyer): CartData {
  const items = calculateLines(lines, buyer)
  const orderable = items.filter(({ error }) => !error)
  // Reading the first stock works only after the filter above: a line has no error exactly when it
  // has pieces left, and only then is `available_stocks` filled.
  const isSplit = new Set(orderable.map(line => line.available_stocks[0].source_code)).size > 1
  // `items` and `items_qty` include sold-out lines, while the totals and the permission to check
  // out look at the orderable ones alone.
  return {
    id,
    quote_id: id,
    items,
    items_qty: countPieces(items),
    ...limits,
    cart_messages: messages,
    global_messages: isSplit ? [splitWarning] : [],
    checkout_messages: checkoutMessages,
    errors: [],
    totals: calculateTotals(orderable),
    can_process_to_checkout: !limitError(orderable),
    is_enabled_quote_recommendation_block: items.length > 0,
  }
}

/** Why these lines can't become one order; undefined if they can. */
export function limitError(lines: CartItemData[]) {
  // The least sum itself isn't enough: 3000 is refused and 3001 passes. No lines at all cost 0 and
  // are refused here too.
  if (priceOfAll(lines) <= limits.min_amount) return `Сумма заказа должна быть больше ${limits.min_amount} рублей`
  if (countPieces(lines) > limits.qty_limit) return `В одном заказе может быть не больше ${limits.qty_limit} вещей`
}

/** Has the article and the size under each name that storefronts use. */
type SentLine = CartItemData & Record<'product_idfmc' | 'idfmc' | 'product_size_text', string>

function calculateLine({ id, productId, qty: wanted }: CartLine, buyer: CartBuyer): SentLine {
  const { product, size } = buyer.findSize(productId)
  const { record, categories } = product
  const left = size.inWarehouse
  // With 3 wanted and 2 left the line has 2 pieces and a warning. With none left it keeps the
  // wanted quantity, so it gets the error but no warning.
  const qty = left ? Math.min(wanted, left) : wanted
  // These prices and discounts are for one piece; the row totals and the discount amounts below
  // are multiplied by the cut quantity, not by the wanted one.
  const { regularPrice, specialPrice, price, discounts } = customerPrice(product, size, buyer.cityId ?? 1, buyer)
  return {
    item_id: id,
    product_id: productId,
    sku: size.sku,
    name: record.name,
    qty,
    image: record.image,
    url_key: record.url_key,
    size: size.label,
    product_size_text: size.label,
    color: record.option_text_color_swatches!,
    manufacturer_id: record.manufacturer_id,
    option_text_manufacturer: record.option_text_manufacturer,
    categories_full_names: categories.map(({ name }) => name).join('/'),
    idmfc: record.product_idfmc,
    product_idfmc: record.product_idfmc,
    idfmc: record.product_idfmc,
    regular_price: regularPrice,
    special_price: specialPrice,
    price_per_unit: price,
    row_total_original: regularPrice * qty,
    row_total_with_discount: price * qty,
    row_correct_total: price * qty,
    discount_info: discounts.map(({ title, amount }) => ({ title, amount: amount * qty })),
    available_stocks: left ? [warehouseOf(product)] : [],
    error: left ? '' : 'Этого размера больше нет в наличии',
    errors: [],
    warning: qty < wanted ? `Осталось только ${left} шт.` : '',
  }
}
