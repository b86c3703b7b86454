/**
 * How a call is to go wrong. `lose` does the work and then drops the connection, or answers with `status` if that is
 * given.
 */
export interface Fault {
  /** Where the call's path begins, in its plain form: "/es/cms-page" also catches "/mobile-es/cms-page/...". */
  path: string
  method?: string
  do: 'delay' | 'fail' | 'lose' | 'rubbish'
  /** Of `fail`, 500 by default, or of `lose`. */
  status?: number
  /** How long a delay takes. */
  ms?: number
  /** What `fail` and `rubbish` answer. */
  body?: unknown
  /** How often it happens; without it, until the next reset. */
  times?: number
}

export interface ReceivedCall {
  method: string
  path: string
  query: Record<string, string>
  headers: Record<string, string>
  body?: unknown
}

/** One storefront with everything that customers and tests left in it. */
export class Shop {
  calls: ReceivedCall[] = []
  /** What the app sent to the log collector. */
  logs: Record<string, unknown>[] = []
  /** Calls that no route answers, such as "GET /api/nonsense". */
  unknownCalls: string[] = []
  /** What calls lacked, or said by mistake. */
  flaws: string[] = []
  faults: Fault[] = []
  private kept = new Map<() => unknown, unknown>()
  private lastId = 500
  private skippedTime = 0

  /** `print` tells the person at the terminal what a customer would get by SMS or e-mail, and what calls lack. */
  constructor(
    readonly print: (line: string) => void = () => {},
    /** See speakOtherwise.ts. */
    public speaksOtherwise = false,
  ) {}

  /** For whatever is new here: nothing else has it, nor ever gets it. */
  newId() {
    return ++this.lastId
  }

  /** Whatever happens in its time goes by this clock: tests can put it forward. */
  now() {
    return Date.now() + this.skippedTime
  }

  skipTime(milliseconds: number) {
    this.skippedTime += milliseconds
  }

  /** A route file's own part of the shop, made at first use: `shop.keep(newCarts)`. */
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
