/*
 * Shapes the shop's events into records and delivers them by one of two routes, which the
 * constructor chooses by creating `integration` or not. With it, records reach `window.dataLayer`,
 * through the library or directly; without it, they become Google Analytics hits that carry
 * `moment`. The ecommerce methods only build a record and pass it to `trackEvent`, so the choice
 * of route stays out of them.
 */
import { GtmSupport } from '@gtm-support/vue-gtm'
import { getStore } from '@/core/application'
import type { State } from '@/data/store'
import type { AnalyticsProduct, PlacedOrder } from '../ecommerce/analyticsProducts'
import { type Moment, sendEventHit, setUserId, trackEventHit } from '../googleAnalytics/gaHits'
import { publicAddress } from '../publicAddress'
import type { GtmEventRequest } from '../trackers'
import { isTrue } from '../trackingConfig'
import { describeEvent } from './describeEvent'
import type { GtmRecord, TagManagerClient } from './TagManagerClient'

interface Products {
  preparedProducts: AnalyticsProduct[]
}

/** In a browser, adds records to the tag manager's list. In the phone app, sends them to Google Analytics. */
export class NotEmptyGtmClient implements TagManagerClient {
  /**
   * Used by the phone app's hits; while it is undefined, their default parameter takes the current
   * time.
   */
  readonly moment?: Moment
  /**
   * Set only in a browser. The other methods take its absence to mean the phone app.
   */
  private readonly integration?: GtmSupport
  private readonly dataLayer: object[]

  constructor() {
    // A list that already exists is kept with its records, since the page and the tag manager
    // share it.
    window.dataLayer ??= []
    this.dataLayer = window.dataLayer
    const { state, getters } = getStore()
    // In a browser, the settings have to be loaded before a client is made, or reading the account
    // below would throw.
    const settings = getters['configs/getTrackingConfigsMapping']!
    if (!state.config.isMobileApp) {
      const { protocol, hostname, pathname, search } = location
      // Pushed before the integration is enabled, so the address and the site type are already in
      // the list when the tag manager starts. The port and the fragment are left out.
      this.dataLayer.push(
        { originalLocation: publicAddress(`${protocol}//${hostname}${pathname}${search}`) },
        { site_type: 'web' },
      )
      const source = state.config.trackers.gtm!.script
      this.integration = new GtmSupport({
        id: settings['vl2_tracking/gtm/account'] ?? '',
        debug: isTrue(settings['vl2_tracking/gtm/debug']),
        compatibility: true,
        source,
      })
      this.integration.enable(true, source)
    }
    // Comes last because it needs the list and looks at `integration`: any earlier, a browser
    // would be taken for the phone app.
    this.setGtmUserId()
  }

  /**
   * May be called again, for instance after signing in. It looks for the key `userID`, not for its
   * value, so once an id is in the list, later calls add nothing.
   */
  setGtmUserId() {
    const userID = getStore().state.user.current?.id
    if (!userID || this.dataLayer.some(record => 'userID' in record)) return
    this.dataLayer.push({ userID })
    // In the app, the record just added serves as the mark that the id has been told.
    if (!this.integration) return setUserId(userID)
  }

  trackEvent(record: GtmRecord) {
    if (this.integration) this.integration.trackEvent(record as Parameters<GtmSupport['trackEvent']>[0])
    else return trackEventHit(record, this.moment)
  }

  /**
   * Names that the table doesn't have are dropped silently. In a browser the record goes straight
   * into the list, without the fields that the library's `trackEvent` would add.
   */
  sendEvent(request: GtmEventRequest) {
    const record = describeEvent(request)
    if (!record) return
    if (this.integration) this.dataLayer.push(record)
    else return sendEventHit(record, this.moment)
  }

  /**
   * Does nothing in the app, where there is no integration, nor for routes whose name is missing
   * or a symbol. A route's `meta.gtm` wins over its name.
   */
  defaultTrackView({ name, meta, fullPath }: State['route']) {
    if (typeof name === 'string') this.integration?.trackView(String(meta.gtm ?? name), publicAddress(fullPath))
  }

  ecommercePromoClick({ title: name, id }: { title: string; id: number | string }) {
    const promotions = [{ name, id, creative: 'MainPageBanner' }]
    this.trackEvent({ event: 'ecommercePromoClick', ecommerce: { ecommerceClick: { promotions } } })
  }

  /**
   * `||` makes an empty widget name count as the catalog, too.
   */
  ecommerceProductClicks({ preparedProducts: products, widget }: Products & { widget?: string }) {
    this.trackEvent({
      event: 'ecommerceProduct_Clicks',
      eventCategory: 'EEcommerce',
      eventAction: 'ecommerceProduct_Clicks',
      ecommerce: { click: { actionField: { list: widget || 'catalog' }, products } },
    })
  }

  ecommerceCartLoaded({ preparedProducts: products }: Products) {
    // The cart is step 1 of the checkout; opening the checkout is step 2 and clicking to order
    // step 3. The numbers have to stay in this order across the three methods.
    const ecommerce = { checkout: { actionField: { step: 1 }, products } }
    this.trackEvent({ event: 'ecommerceCart', action: 'checkout', ecommerce })
  }

  ecommerceDetail({ preparedProducts: products }: Products) {
    this.trackEvent({ event: 'ecommerceDetail', action: 'detail', ecommerce: { detail: { products } } })
  }

  /**
   * There is no `action` here, so in the app `trackEventHit` names the action after the first key
   * of `ecommerce`, 'add'. Another key in front of it would change what is reported.
   */
  ecommerceAdd({ preparedProducts: products }: Products) {
    this.trackEvent({ event: 'ecommerceAdd', ecommerce: { add: { products } } })
  }

  ecommerceRemove({ preparedProducts: products }: Products) {
    this.trackEvent({ event: 'ecommerceRemove', ecommerce: { remove: { products } } })
  }

  ecommerceCheckoutOpen({ preparedProducts: products }: Products) {
    const actionField = { step: 2, action: 'checkout' }
    this.trackEvent({ event: 'ecommerceCheckout1', ecommerce: { checkout: { actionField, products } } })
  }

  ecommerceCheckoutClickOrder({ preparedProducts: products, eventLabel }: Products & { eventLabel: string }) {
    const actionField = { step: 3, action: 'checkout' }
    this.trackEvent({ event: 'ecommerceCheckout2', eventLabel, ecommerce: { checkout: { actionField, products } } })
  }

  /**
   * Each order becomes a purchase of its own, with its own id, revenue and products; the label is
   * common to them all.
   */
  ecommerceCheckoutOrderPlaced(placed: { eventLabel: string; orderListWithPreparedProducts: PlacedOrder[] }) {
    for (const order of placed.orderListWithPreparedProducts) {
      const actionField = {
        id: order.increment_id,
        revenue: order.grand_total,
        shipping: order.shipping_amount,
        coupon: order.coupon_code || '',
        action: 'purchase',
      }
      // Empties what the list remembers: otherwise, the order before would be added to this one.
      this.trackEvent({ ecommerce: null })
      // In the app, the emptying record before this one sends no hit, as it has neither an event
      // nor an action.
      this.trackEvent({
        event: 'ecommercePurchase_test',
        eventLabel: placed.eventLabel,
        ecommerce: { purchase: { actionField, products: order.preparedItems } },
      })
    }
  }
}
