import { getStore } from '@/core/application'
import type { CartItemData } from '@/data/records/cart'
import type { CreatedOrder } from '@/data/records/checkout'
import type { PartialProduct } from '@/data/records/product'
import { gtmClientAt } from '../gtm/gtmClient'
import type { TagManagerClient } from '../gtm/TagManagerClient'
import type { Receivers } from '../receivers'
import type { EcommerceTracker } from '../trackers'
import { yandexClient } from '../yandex/yandexClient'
import {
  type AnalyticsProduct,
  cartProduct,
  type Labels,
  listedProduct,
  orderedLine,
  placedOrder,
  shownProduct,
} from './analyticsProducts'

type Operation = keyof EcommerceTracker & keyof TagManagerClient

/** The tag manager comes first; the counter hears of it even if that fails. */
async function report<Name extends Operation>(
  moment: [at: number, page: string],
  operation: Name,
  event: Parameters<TagManagerClient[Name]>[0],
) {
  const client = await gtmClientAt(...moment)
  try {
    await client[operation](event as never)
  } finally {
    await yandexClient().report(operation, event)
  }
}

function labels(): Labels {
  const { getters } = getStore()
  return {
    manufacturers: getters['attribute/getManufacturerAttributeOptions'],
    colors: getters['attribute/getColorSwatchesMappingByValue'],
  }
}

/** Makes products of whatever was given, one or several. */
const preparedBy =
  <Source>(prepare: (source: Source, labels: Labels) => AnalyticsProduct) =>
  (sources: object) => ({
    preparedProducts: [sources].flat().map(source => prepare(source as Source, labels())),
  })
const ofTile = preparedBy<PartialProduct>(listedProduct)
const ofPage = preparedBy<PartialProduct>(shownProduct)
const ofCart = preparedBy<CartItemData>(cartProduct)

/** What the shop sells, told to the tag manager and the web counter. */
export const ecommerceReceivers: Pick<Receivers, keyof EcommerceTracker> = {
  ecommercePromoClick: (banner, ...moment) => report(moment, 'ecommercePromoClick', banner),
  ecommerceProductClicks: ({ product, widget }, ...moment) =>
    report(moment, 'ecommerceProductClicks', { ...ofTile(product), widget }),
  ecommerceDetail: (product, ...moment) => report(moment, 'ecommerceDetail', ofPage(product)),
  ecommerceAdd: (product, ...moment) => report(moment, 'ecommerceAdd', ofPage(product)),
  ecommerceMultiAdd: (products, ...moment) =>
    report(
      moment,
      'ecommerceAdd',
      ofTile(products.map(({ product, label }) => ({ ...product, product_size_simple: label }))),
    ),
  ecommerceAddFromCart: (line, ...moment) => report(moment, 'ecommerceAdd', ofCart(line)),
  ecommerceRemove: (line, ...moment) => report(moment, 'ecommerceRemove', ofCart(line)),
  ecommerceMultiRemove: (lines, ...moment) => report(moment, 'ecommerceRemove', ofCart(lines)),
  ecommerceCartLoaded: (lines, ...moment) => report(moment, 'ecommerceCartLoaded', ofCart(lines)),
  ecommerceCheckoutOpen: (lines, ...moment) => report(moment, 'ecommerceCheckoutOpen', ofCart(lines)),
  ecommerceCheckoutClickOrder: ({ eventLabel, productList }, ...moment) =>
    report(moment, 'ecommerceCheckoutClickOrder', {
      eventLabel,
      ...preparedBy<CartItemData>(orderedLine)(productList),
    }),
  /** The phone app's own analytics have their own event for it. */
  ecommerceCheckoutOrderPlaced({ eventLabel, orderList }, ...moment) {
    if (getStore().state.config.isMobileApp) return
    const orderListWithPreparedProducts = orderList.map(order => placedOrder(order as CreatedOrder, labels()))
    return report(moment, 'ecommerceCheckoutOrderPlaced', { eventLabel, orderListWithPreparedProducts })
  },
}
