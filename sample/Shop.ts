/**
 * What goes wrong with a call. `lose` does the call's work, then drops the connection, or answers with `status` if that
 * is given.
 */
export interface Fault {
  /** How the call's path begins. "/es/cms-page" also catches "/mobile-es/cms-page/...". */
  path: string
  method?: string
  do: 'delay' | 'fail' | 'lose' | 'rubbish'
  /** For `fail`, 500 by default, and for `lose`. */
  status?: number
  /** How long a delay takes. */
  ms?: number
  /** The answer, if not the usual one. */
  body?: unknown
  /** How many calls it meets; if left out, all until the next reset. */
  times?: number
}

export interface ReceivedCall {
  method: string
  path: string
  query: Record<string, string>
  headers: Record<string, string>
  body?: unknown
}

/** The state of one storefront: all that customers and tests have left in it. */
export class Shop {
  calls: ReceivedCall[] = []
  /** What the app sent to the log collector. */
  logs: Record<string, unknown>[] = []
  /** Calls that no route answers, such as "GET /api/nonsense". */
  unknownCalls: string[] = []
  /** Mistakes in calls: see findFlaws.ts. */
  flaws: string[] = []
  faults: Fault[] = []
  private kept = new Map<() => unknown, unknown>()
  private lastId = 500
  private skippedTime = 0

  /** `print` takes what customers would get by SMS or e-mail, and mistakes in calls. */
  constructor(
    readonly print: (line: string) => void = () => {},
    /** See speakOtherwise.ts. */
    public speaksOtherwise = false,
  ) {}

  /** An id for any new record. None is given twice. */
  newId() {
    return ++this.lastId
  }

  /** The storefront's clock, in milliseconds. Tests can put it forward. */
  now() {
    return Date.now() + this.skippedTime
  }

  skipTime(milliseconds: number) {
    this.skippedTime += milliseconds
  }

  /** Data that another file keeps in the shop, made by `create` at first use: `shop.keep(newCarts)`. */
  keep<T>(create: () => T): T {
    if (!this.kept.has(create)) this.kept.set(create, create())
    return this.kept.get(create) as T
  }

  takeFault(method: string, path: string) {
    const fault = this.faults.find(
      ({ method: only, path: start }) => path.startsWith(start) && (only ?? method) === method,
    )
    if (fault?.times && !--fault.times) this.faults.splice(this.faults.indexOf(fault), 1)
    return fault
  }

  reset() {
    Object.assign(this, new Shop(this.print, this.speaksOtherwise))
  }
}
