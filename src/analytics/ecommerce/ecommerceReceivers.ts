/*
 * Turns what customers do into products for trackers and hands each event to two destinations in
 * turn. A receiver first prepares its data, with brand and color names read from the store at that
 * moment, and then `report` waits for the tag manager's client. The time and address of the event
 * travel along as `moment`, so a late client can still be given when and where it happened.
 */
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

/**
 * Only names that both sides share, because `report` calls the client's method by the operation's
 * name. `ecommerceMultiAdd`, for one, has to be reported as `ecommerceAdd`.
 */
type Operation = keyof EcommerceTracker & keyof TagManagerClient

/** Tells the tag manager, then Yandex Metrica, which is told even if the first fails. */
async function report<Name extends Operation>(
  moment: [at: number, page: string],
  operation: Name,
  event: Parameters<TagManagerClient[Name]>[0],
) {
  const client = await gtmClientAt(...moment)
  try {
    // `as never` is needed because the compiler can't match a generic name with its method's
    // argument; the signature of `report` has already tied the two together. Awaiting also suits
    // methods that return nothing.
    await client[operation](event as never)
  } finally {
    // An error of the client still reaches the caller after this, unless this call fails as well:
    // then its error replaces the first.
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

/** Prepares one product or several. */
const preparedBy =
  <Source>(prepare: (source: Source, labels: Labels) => AnalyticsProduct) =>
  (sources: object) => ({
    preparedProducts: [sources].flat().map(source => prepare(source as Source, labels())),
  })
/**
 * One source or a list will do: `[p].flat()` stays `[p]`, and `[[p, q]].flat()` becomes `[p, q]`.
 */
const ofTile = preparedBy<PartialProduct>(listedProduct)
const ofPage = preparedBy<PartialProduct>(shownProduct)
const ofCart = preparedBy<CartItemData>(cartProduct)

/** Tells the tag manager and Yandex Metrica what customers look at and buy. */
export const ecommerceReceivers: Pick<Receivers, keyof EcommerceTracker> = {
  ecommercePromoClick: (banner, ...moment) => report(moment, 'ecommercePromoClick', banner),
  // `widget` goes beside the products, not into them: the client uses it as the name of the list.
  ecommerceProductClicks: ({ product, widget }, ...moment) =>
    report(moment, 'ecommerceProductClicks', { ...ofTile(product), widget }),
  ecommerceDetail: (product, ...moment) => report(moment, 'ecommerceDetail', ofPage(product)),
  ecommerceAdd: (product, ...moment) => report(moment, 'ecommerceAdd', ofPage(product)),
  // The chosen size is written to `product_size_simple`, which `listedProduct` prefers to the
  // product's options when it sets the variant. All the products go out in one event.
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
  // `orderedLine` differs from the cart's form: it keeps the model's code as it is, not parsed
  // into a number, and leaves out color, category, list and position.
  ecommerceCheckoutClickOrder: ({ eventLabel, productList }, ...moment) =>
    report(moment, 'ecommerceCheckoutClickOrder', {
      eventLabel,
      ...preparedBy<CartItemData>(orderedLine)(productList),
    }),
  /** In the phone app, AppMetrica reports orders itself. */
  ecommerceCheckoutOrderPlaced({ eventLabel, orderList }, ...moment) {
    // Returns before `report`, so in the app neither the tag manager's client nor Yandex Metrica
    // gets the order.
    if (getStore().state.config.isMobileApp) return
    const orderListWithPreparedProducts = orderList.map(order => placedOrder(order as CreatedOrder, labels()))
    return report(moment, 'ecommerceCheckoutOrderPlaced', { eventLabel, orderListWithPreparedProducts })
  },
}
