/*
 * Gathers what a product page needs to know about one chosen size in one city. The price comes
 * first, because both the promotion and the prices by level are worked out from it. Stock is then
 * listed for all sizes of the product, not just for the chosen one.
 */
import type { ChosenSize, SizeStockEntry } from '@/data/records/product'
import { shopsOfCity } from '../assortment/findProducts'
import type { StockedProduct, StockedSize } from '../assortment/products'
import { levelPrices } from './levelPrices'
import { priceOf } from './priceOf'
import { stripOf } from './stripOf'

/** Price and stock of a size, as customers of a city see them. */
export function sizeInCity(product: StockedProduct, size: StockedSize, cityId: number): ChosenSize {
  const { regularPrice, specialPrice, price, discounts } = priceOf(product, size)
  // Warehouse stock counts for every city, while shops count only if they are in the given one.
  const isOnline = size.inWarehouse > 0
  const isInShops = shopsOfCity(size.inShops, cityId).length > 0
  // The promotion starts from the price after the size's own discounts. Null means that there is
  // none, which leaves room for prices by level below.
  const strip = stripOf(product.case, price)
  return {
    product_size: size.value,
    product_size_simple: size.label,
    childId: size.id,
    childSku: size.sku,
    childProductSize: size.value,

    regular_price: regularPrice,
    special_price: specialPrice,
    sale_price: specialPrice,
    price_rule: price,
    discount_info: discounts,
    // Levels take nothing off reduced prices. A promotion has prices for levels of its own.
    prices_by_discount_levels: specialPrice || strip ? {} : levelPrices(regularPrice, price, discounts),
    stretch_mark: strip,

    availableForOnlineBuy: isOnline,
    availableForOnlineBuyCourier: isOnline,
    availableForReservation: isInShops,
    onlyOfflineStore: !isOnline && isInShops,
    is_reservation_in_product_card_available: isInShops,
    size_stock: product.sizes.flatMap(size => stockOf(size, cityId)),
    social_proof: {
      client_sales_qty: { by_coefficient: { qty: product.sold % 40 } },
      product_on_stocks_qty: product.sizes
        .filter(({ inWarehouse }) => inWarehouse > 0 && inWarehouse < 4)
        .map(({ id, inWarehouse }) => ({ entity_id: id, qty: inWarehouse, label: 'Осталось мало' })),
    },
  }
}

/** Where one size can be had. */
function stockOf({ value, inWarehouse, inShops }: StockedSize, cityId: number): SizeStockEntry[] {
  const shops = shopsOfCity(inShops, cityId)
  const entries = [
    { channel_id: 1, sizes: [value], source_code: inWarehouse ? ['warehouse'] : [] },
    { channel_id: 2, sizes: [value], source_code: shops },
    { channel_id: 9, sizes: [value], source_code: shops },
  ]
  // Drops channels that have no source. A size with 2 pieces in the warehouse and no shop in the
  // city keeps just channel 1, and one that is nowhere to be had adds nothing to size_stock.
  return entries.filter(({ source_code }) => source_code.length)
}
