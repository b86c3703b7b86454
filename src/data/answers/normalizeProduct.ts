/*
 * Turns a product of the search index into the shape the app works with, by a function for each
 * field that needs one. Second names are merged into the first, sums become numbers or stay
 * missing, and lists that are null become empty. Sizes, stocks, discounts and promotions have
 * normalizers of their own. The result may be passed through again, so the fallbacks have to
 * accept their own output.
 */
import type {
  ConfigurableChild,
  ConfigurableOption,
  Product,
  ProductModel,
  SizeStockEntry,
  SocialProof,
} from '../records/product'
import { flagIfAny } from './flagOf'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { normalizeDiscountLines, normalizeLevelPrices } from './normalizeDiscounts'
import { normalizer } from './normalizer'
import { normalizeStretchMark } from './normalizeStretchMark'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { textOf } from './textOf'
import { urlKeyIfAny } from './urlKeyIfAny'

/**
 * Shared by the product and its sizes.
 */
const normalizeStockFlag = normalizer<NonNullable<Product['stock']>>({ is_in_stock: flagIfAny })

/**
 * Prices of a size may stay missing, but id and product_size are numbers in any case.
 * product_size_simple is a text: 46 becomes '46'.
 */
const normalizeSize = normalizer<ConfigurableChild>({
  id: numberOf,
  price: numberIfAny,
  special_price: numberIfAny,
  product_size: numberOf,
  product_size_simple: textOf,
  status: numberIfAny,
  visibility: numberIfAny,
  stock: stock => (stock ? normalizeStockFlag(stock) : undefined),
  childAvailableForOnlineBuy: flagIfAny,
  isChildOnlyInOfflineStore: flagIfAny,
  shopSourceCodesForReservation: listOf,
})

const normalizeStock = normalizer<SizeStockEntry>({
  channel_id: numberOf,
  sizes: listWith(numberOf),
  source_code: listOf,
})

const normalizeSocialProof = normalizer<SocialProof>({
  product_on_stocks_qty: listWith(
    normalizer<SocialProof['product_on_stocks_qty'][number]>({ entity_id: numberOf, qty: numberOf }),
  ),
  // Builds the nested object anew, so that by_coefficient.qty can be read without checks; where a
  // step of the path is missing, it is 0.
  client_sales_qty: sent => ({ by_coefficient: { qty: numberOf(sent?.by_coefficient?.qty) } }),
})

/**
 * The type leaves out qty and sortedAvailableSizes, so the normalizer promises nothing about them.
 */
type SentProduct = Omit<Product, 'qty' | 'sortedAvailableSizes'>

/** A product of the search index, with all of its fields or some. */
export const normalizeProduct = normalizer<SentProduct & { product_id?: undefined }>({
  // An id of 7 wins over a product_id of 8, but an empty id counts as missing and gives way to the
  // 8.
  id: (id, { product_id }) => numberIfAny(id) ?? numberOf(product_id),
  // Here it is only another name of `id`; in other records it is the id of a size.
  product_id: () => undefined,
  // The whole record is handed over because the key may come as product_url_key. With neither name
  // sent, the result is ''.
  url_key: (key, sent) => urlKeyIfAny(key, sent) ?? '',
  name: plainText,
  option_text_manufacturer: plainTextIfAny,
  option_text_color_swatches: plainTextIfAny,

  category_id: numberIfAny,
  category: listWith(normalizer<Product['category'][number]>({ category_id: numberOf })),
  models: listWith(normalizer<ProductModel>({ id: numberOf })),
  related_products_idmfc: listOf,
  media_gallery: listOf,
  is_video_cover: flagIfAny,
  labels: listWith(normalizer<Product['labels'][number]>({ name: plainText })),
  rating_summary: numberIfAny,
  rating_count: numberIfAny,

  price: numberIfAny,
  regular_price: numberIfAny,
  special_price: numberIfAny,
  sale_price: numberIfAny,
  price_rule: numberIfAny,
  credit_price: numberIfAny,
  discount_info: normalizeDiscountLines,
  prices_by_discount_levels: normalizeLevelPrices,
  // A product without a promotion keeps its null or undefined, so callers can test for one.
  stretch_mark: sent => sent && normalizeStretchMark(sent),

  stock: stock => (stock ? normalizeStockFlag(stock) : undefined),
  isAvailableOnlinePurchase: flagIfAny,
  isOnlyOfflineStorePurchase: flagIfAny,
  availableForOnlineBuy: flagIfAny,
  availableForOnlineBuyCourier: flagIfAny,
  availableForReservation: flagIfAny,
  onlyOfflineStore: flagIfAny,
  is_reservation_in_product_card_available: flagIfAny,
  validSizeList: listWith(normalizer({ size: numberOf, label: textOf })),
  configurable_children: listWith(normalizeSize),
  configurable_options: listWith(normalizer<ConfigurableOption>({ attribute_id: numberOf })),
  size_stock: listWith(normalizeStock),
  options: ifSent(listOf),
  social_proof: sent => sent && normalizeSocialProof(sent),
  product_size: numberIfAny,
  childId: numberIfAny,
  childProductSize: numberIfAny,
})
export const normalizeProducts = listWith(normalizeProduct)
