/** The events that parts of the app announce to each other, with what they carry. */
export interface BusEvents {
  'application-after-init': unknown
  /** A long action begins: the full-page loader shows itself, with this text if any. */
  'notification-progress-start': string | undefined
  'notification-progress-stop': undefined
  'barcode-visibility': boolean
  'handle-close-barcode': undefined
  /** The customer has just signed in with these, or set them: the phone app offers to keep them. */
  'password-accepted': { username: string; password: string }
  'user-before-logout': undefined
  /** The storefront ends the session. Whoever holds what the customer has begun puts it in, by a name of its own. */
  'user-interrupted': Map<string, object>
  'user-after-loggedin': unknown
  'user-after-logout': undefined
  'user-after-loaded-orders': unknown
  'filter-changed-category': FilterChange | undefined
  'sort-changed-category': { type: string; direction: string }
  'filter-changed-product': { productSize: unknown; isSetupProduct?: boolean; isNeedCheckAvailable?: boolean }
}

export interface FilterChange {
  /** The new address replaces the current one in the history. */
  isReplaced?: boolean
  /** The store already has the numbers of products for exactly these filters. */
  areCountsKnown?: boolean
}

type Handler<E extends keyof BusEvents> = (payload: BusEvents[E]) => void
export interface Bus {
  $emit<E extends keyof BusEvents>(
    event: E,
    ...payload: undefined extends BusEvents[E] ? [BusEvents[E]?] : [BusEvents[E]]
  ): void
  $on<E extends keyof BusEvents>(event: E, handler: Handler<E>): void
  $off<E extends keyof BusEvents>(event: E, handler: Handler<E>): void
}

export function createBus(): Bus {
  const handlers = new Map<string, Set<(payload: never) => void>>()
  return {
    $emit(event, ...[payload]) {
      for (const handler of [...(handlers.get(event) ?? [])]) handler(payload as never)
    },
    $on(event, handler) {
      handlers.set(event, (handlers.get(event) ?? new Set()).add(handler))
    },
    $off(event, handler) {
      handlers.get(event)?.delete(handler)
    },
  }
}
