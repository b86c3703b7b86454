/*
 * Turns what customers do in the phone app into the content that the AppMetrica plugin expects,
 * and sends it. The event methods choose an operation, a function that builds the content, and a
 * description for the log, and hand these to `send`. That waits for the activation, builds the
 * content and calls the plugin. An error in `send` is logged and not thrown, so its promise
 * doesn't tell whether an event arrived.
 */
import { getStore } from '@/core/application'
import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { getProductActualPrice } from '@/data/products/productPrices'
import type { CartItemData } from '@/data/records/cart'
import type { Product } from '@/data/records/product'
import { type AppMetricaPlugin, appMetricaPlugin } from '@/native/phoneTrackers'
import { onePerApplication } from '../onePerApplication'
import type { AppMetrica } from '../trackers'

type Content<Name extends keyof AppMetrica> = Parameters<AppMetrica[Name]>[0]

/**
 * Prices may come as text: `'1500'` becomes 1500. A missing price becomes NaN.
 */
const money = (amount: unknown) => ({ fiat: [Number(amount), 'RUB'] })

const describe = (sku: string | undefined, name: string, price: unknown, originalPrice: unknown) => ({
  sku,
  name,
  actualPrice: money(price),
  originalPrice: money(originalPrice),
})

const pageProduct = ({ childSku, name, regular_price }: Product, price: number, categoriesPath?: string[]) => ({
  ...describe(childSku, name, price, regular_price),
  ...(categoriesPath && { categoriesPath }),
})

/**
 * The original price is that of one piece, so the line's total is divided: 2000 for 2 pieces gives
 * 1000. `qty` must not be zero. The revenue is that of the whole line. An order passes its own sku
 * and name as the third argument; otherwise those of the line are used.
 */
const cartItem = (line: CartItemData, type: 'cart' | 'order', { sku, name } = line) => ({
  product: describe(sku, name, line.price_per_unit, line.row_total_original / line.qty),
  quantity: line.qty,
  revenue: money(line.row_total_with_discount),
  referrer: { type },
})

interface Selection {
  product: Product & { actualPrice?: number }
  size_id: number
}

/** The chosen size of a look's product; undefined if the product doesn't have it. */
function lookItem({ product, size_id }: Selection) {
  // Compared strictly: a size `'46'` would not match 46.
  const size = product.configurable_children.find(({ product_size }) => product_size === size_id)
  if (!size) return
  // An `actualPrice` that is missing or 0 gives way to the computed one.
  const price = product.actualPrice || getProductActualPrice(product)
  return {
    product: describe(size.sku, size.name ?? product.name, price, product.regular_price),
    quantity: 1,
    revenue: money(price),
    referrer: { type: 'look' },
  }
}

interface Failure {
  tag: string
  message: string
  body?: object
}

/** Reports to AppMetrica, the phone app's own analytics. Failures are only logged. */
class AppMetricaClient {
  /** Whether the shop has an account there. Set by the first `activate`. */
  private isActivated?: Promise<boolean>

  activate() {
    // The promise itself is kept, so calls that come during the activation wait for it instead of
    // starting another.
    this.isActivated ??= this.start()
    return this.isActivated
  }

  private async start() {
    const { appMetricApiKey: apiKey } = getStore().state.config
    // This answer is remembered too: the client doesn't notice a key that is set later.
    if (!apiKey) return false
    try {
      await appMetricaPlugin.activate({ apiKey, logs: true })
    } catch (error) {
      this.log(error, { tag: 'activateAppMetrica', message: 'Ошибка при активации appmetrica: Ошибка ' })
    }
    // Also true after a failed activation, which isn't tried again: events are still passed to the
    // plugin, and their failures are logged one by one.
    return true
  }

  private log(error: unknown, { tag, message, body }: Failure) {
    logToElk({ type: 'error', tags: ['appmetrica', tag], message: message + failureText(error), body })
  }

  /**
   * `describe` is a function so that an error while building the content is caught and logged like
   * one from the plugin. Here it hides the module's function of the same name. `as never` switches
   * off the check that content and operation fit together, so callers must see to that.
   */
  private async send(operation: Exclude<keyof AppMetricaPlugin, 'activate'>, describe: () => object, failure: Failure) {
    if (!(await this.activate())) return
    try {
      await appMetricaPlugin[operation](describe() as never)
    } catch (error) {
      this.log(error, failure)
    }
  }

  reportEvent(event: Content<'reportEvent'>) {
    const message = `Ошибка при отправке события ${event.name}: Ошибка `
    return this.send('reportEvent', () => event, { tag: 'showScreenEvent', message })
  }

  showProductDetailsEvent({ product, processedPrice, breadcrumbs }: Content<'showProductDetailsEvent'>) {
    const shown = product as Product
    return this.send(
      'showProductDetailsEvent',
      () => ({ product: pageProduct(shown, processedPrice, breadcrumbs), referrer: {} }),
      {
        tag: 'showProductDetailsEvent',
        message: 'Ошибка при отправке события открытия страницы продукта: Ошибка ',
        body: { productIdfmc: shown.product_idfmc },
      },
    )
  }

  addCartItemEventSingle(productView: Content<'addCartItemEventSingle'>) {
    const { product, processedPrice } = productView
    const toItem = () => ({
      product: pageProduct(product as Product, processedPrice),
      quantity: 1,
      revenue: money(processedPrice),
      referrer: { type: 'single' },
    })
    return this.send('addCartItemEvent', toItem, {
      tag: 'addCartItemEventSingle',
      message: 'Ошибка при отправке события добавления в корзину: Ошибка ',
      body: { productView },
    })
  }

  async addCartItemEventFromLookProcessing(look: Content<'addCartItemEventFromLookProcessing'>) {
    // Here, the storefront's `simple_sku` is the code of the model.
    const failed = (look.failedItems as { simple_sku: string }[]).map(({ simple_sku }) => simple_sku)
    const added = (look.selectedProductList as Selection[]).filter(
      ({ product }) => !failed.includes(product.product_idfmc),
    )
    // Each event is awaited before the next, and a failure that `send` has logged doesn't stop the
    // rest.
    for (const item of added.map(lookItem)) {
      if (!item) continue
      await this.send('addCartItemEvent', () => item, {
        tag: 'addCartItemEventFromLook',
        message: 'Ошибка при отправке события добавления в корзину из Look: Ошибка ',
        body: { cartItem: item },
      })
    }
  }

  addCartItemEventFromCart(line: Content<'addCartItemEventFromCart'>) {
    return this.send('addCartItemEvent', () => cartItem(line as CartItemData, 'cart'), {
      tag: 'addCartItemEventFromCart',
      message: 'Ошибка при отправке события добавления путем увеличения количества: Ошибка ',
      body: { cartItem: line },
    })
  }

  removeCartItemEventFromCart(line: Content<'removeCartItemEventFromCart'>) {
    return this.send('removeCartItemEvent', () => cartItem(line as CartItemData, 'cart'), {
      tag: 'removeCartItemEventFromCart',
      message: 'Ошибка при отправке события удаления в корзины: Ошибка ',
      body: { cartItem: line },
    })
  }

  purchaseEvent({ order, cartItems }: Content<'purchaseEvent'>) {
    // Without an order or a cart, nothing is sent and nothing logged.
    if (!order || !cartItems) return
    const { increment_id: identifier, items } = order as { increment_id: string; items: OrderItem[] }
    // If two lines have the same sku, the last one counts.
    const lines = new Map((cartItems as CartItemData[]).map(line => [line.sku, line]))
    const toCartItem = ({ child_sku: sku, name }: OrderItem) => {
      const line = lines.get(sku)
      // `send` catches this, since `toCartItem` runs while the content is built. One missing line
      // thus keeps the whole order from being sent.
      if (!line) throw new Error(`No cart line has the sku ${sku}`)
      return cartItem(line, 'order', { ...line, sku, name })
    }
    // The log gets the order's number alone, because an order can contain the customer's address.
    return this.send('purchaseEvent', () => ({ identifier, cartItems: items.map(toCartItem) }), {
      tag: 'purchaseEvent',
      message: 'Ошибка при отправке события оформления заказа: Ошибка ',
      body: { orderInfo: identifier },
    })
  }
}

interface OrderItem {
  child_sku: string
  name: string
}

export const appMetricaClient = onePerApplication(() => new AppMetricaClient())
