/*
 * Brings products into one form, from the product itself down to its sizes, stocks and social
 * proof. `settleProduct` hands nested records to smaller settlers, and `settleProducts` runs it
 * over a list. Search, the home page and the wishlist all go through them, so a change here
 * reaches those as well.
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
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settleDiscountLines, settleLevelPrices } from './settleDiscounts'
import { settler } from './settler'
import { settleStretchMark } from './settleStretchMark'
import { textOf } from './textOf'
import { urlKeyIfAny } from './urlKeyIfAny'

const settleStockFlag = settler<NonNullable<Product['stock']>>({ is_in_stock: flagIfAny })

const settleSize = settler<ConfigurableChild>({
  id: numberOf,
  price: numberIfAny,
  special_price: numberIfAny,
  product_size: numberOf,
  product_size_simple: textOf,
  status: numberIfAny,
  visibility: numberIfAny,
  // A size without a stock record gets no `stock` at all, since `settler` deletes a field whose
  // value is undefined. Settling it regardless would give an object, as if a stock had been sent.
  stock: stock => (stock ? settleStockFlag(stock) : undefined),
  childAvailableForOnlineBuy: flagIfAny,
  isChildOnlyInOfflineStore: flagIfAny,
  shopSourceCodesForReservation: listOf,
})

const settleStock = settler<SizeStockEntry>({
  channel_id: numberOf,
  sizes: listWith(numberOf),
  source_code: listOf,
})

const settleSocialProof = settler<SocialProof>({
  product_on_stocks_qty: listWith(
    settler<SocialProof['product_on_stocks_qty'][number]>({ entity_id: numberOf, qty: numberOf }),
  ),
  // Builds the nested object anew, so the quantity can be read even if a level of it is missing.
  // Anything else in `client_sales_qty` is dropped.
  client_sales_qty: sent => ({ by_coefficient: { qty: numberOf(sent?.by_coefficient?.qty) } }),
})

/**
 * These two have no entry in the table below. If they are sent, they pass through like any unnamed
 * field, and a `null` is removed.
 */
type SentProduct = Omit<Product, 'qty' | 'sortedAvailableSizes'>

/** A product of the search index, with all of its fields or some. */
export const settleProduct = settler<SentProduct & { product_id?: undefined }>({
  // `product_id` is read from the sent record, so it is still there although the next entry
  // removes it from the settled one. Without an `id`, a `product_id` of '7' gives 7.
  id: (id, { product_id }) => numberIfAny(id) ?? numberOf(product_id),
  // Here it is only another name of `id`; in other records it is the id of a size.
  product_id: () => undefined,
  // `urlKeyIfAny` turns to `product_url_key` when the key is missing or empty; if neither is
  // there, the field is an empty text.
  url_key: (key, sent) => urlKeyIfAny(key, sent) ?? '',
  name: plainText,
  option_text_manufacturer: plainTextIfAny,
  option_text_color_swatches: plainTextIfAny,

  category_id: numberIfAny,
  category: listWith(settler<Product['category'][number]>({ category_id: numberOf })),
  models: listWith(settler<ProductModel>({ id: numberOf })),
  related_products_idmfc: listOf,
  media_gallery: listOf,
  is_video_cover: flagIfAny,
  labels: listWith(settler<Product['labels'][number]>({ name: plainText })),
  rating_summary: numberIfAny,
  rating_count: numberIfAny,

  price: numberIfAny,
  regular_price: numberIfAny,
  special_price: numberIfAny,
  sale_price: numberIfAny,
  price_rule: numberIfAny,
  credit_price: numberIfAny,
  discount_info: settleDiscountLines,
  prices_by_discount_levels: settleLevelPrices,
  // Without this check, a product that has no strip would get one with the id 0, because a settler
  // makes a record even out of nothing.
  stretch_mark: sent => sent && settleStretchMark(sent),

  stock: stock => (stock ? settleStockFlag(stock) : undefined),
  isAvailableOnlinePurchase: flagIfAny,
  isOnlyOfflineStorePurchase: flagIfAny,
  availableForOnlineBuy: flagIfAny,
  availableForOnlineBuyCourier: flagIfAny,
  availableForReservation: flagIfAny,
  onlyOfflineStore: flagIfAny,
  is_reservation_in_product_card_available: flagIfAny,
  validSizeList: listWith(settler({ size: numberOf, label: textOf })),
  configurable_children: listWith(settleSize),
  configurable_options: listWith(settler<ConfigurableOption>({ attribute_id: numberOf })),
  size_stock: listWith(settleStock),
  options: ifSent(listOf),
  // The same check as for the strip: otherwise a product without social proof would seem to have
  // been sold 0 times.
  social_proof: sent => sent && settleSocialProof(sent),
  product_size: numberIfAny,
  childId: numberIfAny,
  childProductSize: numberIfAny,
})
export const settleProducts = listWith(settleProduct)
