/*
 * Queues records for Retail Rocket's script and loads that script. The constructor prepares the
 * globals on `window` and then adds the script; `trackView` wraps a record in a function and puts
 * it into the queue `rrApiOnReady`. When the script runs that function, `tell` translates the
 * record into calls of the script's API.
 */
import { getStore } from '@/core/application'
import { loadScript } from '../loadScript'
import { isTrue } from '../trackingConfig'
import type { RrocketRecord } from './describeRrocketEvent'

interface City {
  stockId: number
}
interface RrocketApi {
  groupView(productIds: number[], city: City): void
  categoryView(categoryId: number | string): void
  addToBasket(productId: number | string, city: City): void
  search(text: string): void
  setEmail(
    email: string | undefined,
    customer: City & { gender?: number | string; name?: string; lastname?: string },
  ): void
  order(order: Pick<RrocketRecord & { event: 'orderPurchases' }, 'transaction' | 'items'>): void
}

declare global {
  interface Window {
    rrPartnerId?: string
    /** Functions that the script calls once it has loaded. */
    rrApiOnReady?: (() => void)[]
    /** The script replaces this by its own object. */
    rrApi?: RrocketApi & Record<string, unknown>
  }
}

function tell(api: RrocketApi, record: RrocketRecord) {
  switch (record.event) {
    case 'categoryView':
      return api.categoryView(record.content)
    case 'search':
      return api.search(record.content)
    case 'groupView':
      return api.groupView(record.content, { stockId: record.city })
    case 'addToBasket':
      return api.addToBasket(record.content, { stockId: record.city })
    case 'subscribe':
      return api.setEmail(record.content, { gender: record.gender, stockId: record.city })
    case 'register':
      return api.setEmail(record.content, { lastname: record.lastname, name: record.name, stockId: record.city })
    case 'orderPurchases':
      // An order takes two calls: first the customer's e-mail, then the order itself.
      api.setEmail(record.email, { stockId: record.city })
      return api.order({ transaction: record.transaction, items: record.items })
  }
}

export class RrocketClient {
  private readonly isDebugged: boolean

  constructor() {
    const { state, getters } = getStore()
    // The tracking settings must be there by now, and the config needs an `rrocket` entry; without
    // either, the constructor throws.
    const settings = getters['configs/getTrackingConfigsMapping']!
    this.isDebugged = isTrue(settings['vl2_tracking/rrocket/debug'])
    const nothing = () => {}
    window.rrPartnerId = settings['vl2_tracking/rrocket/partner_id']
    // Functions that are already queued are kept.
    window.rrApiOnReady ??= []
    window.rrApi = {
      addToBasket: nothing,
      order: nothing,
      groupView: nothing,
      setEmail: nothing,
      search: nothing,
      categoryView: nothing,
      view: nothing,
      recomMouseDown: nothing,
      recomAddToCart: nothing,
    }
    // If the script can't be loaded, the error is dropped and the queued functions just don't run.
    loadScript(state.config.trackers.rrocket!.script, 'rrApi-jssdk').catch(nothing)
  }

  trackView(record: RrocketRecord) {
    window.rrApiOnReady!.push(() => {
      // `rrApi` is read when the function runs, not when it is queued, because by then the script
      // has put its own object in place of the empty functions.
      tell(window.rrApi!, record)
      if (this.isDebugged) console.info('Retail rocket event:', JSON.stringify(record))
    })
  }
}
