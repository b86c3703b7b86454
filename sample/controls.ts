import type { Customer } from '@/data/records/customer'
import type { SentCode } from './customers/codes'
import { toPhone } from './customers/customers'
import type { Letter } from './customers/letters'
import type { ShopPurchaseLine } from './orders/ledger'
import type { Forgettable } from './routes/testControls'
import type { TrackedRecord } from './routes/trackers'
import type { Fault, ReceivedCall } from './Shop'

interface NewCustomer extends Partial<Customer> {
  /** In any form, such as "+7 999 000-00-01". */
  phone?: string
  /** If empty, the account asks the customer to set one. */
  password?: string
  /** Bonus roubles to begin with. */
  bonuses?: number
}

/** What a test can do with the storefront behind `url`, besides using it. */
export function controls(url: string) {
  async function ask(path: string, body?: unknown) {
    const request = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) }
    const answer = await fetch(`${url}/test/${path}`, { headers: { 'content-type': 'application/json' }, ...request })
    if (!answer.ok)
      throw new Error(`The storefront's control "${path}" answered ${answer.status}: ${await answer.text()}`)
    return answer.json()
  }
  const getLink = async (kind: Letter['kind'], email: string) =>
    ((await ask('letters')) as Letter[]).findLast(letter => letter.kind === kind && letter.email === email)?.token
  return {
    /** From now on, calls that the fault describes go wrong. */
    addFault: (fault: Fault): Promise<void> => ask('faults', fault),
    /** What arrived, in order; with a path, only the calls that begin with it. */
    getCalls: async (path = ''): Promise<ReceivedCall[]> =>
      ((await ask('calls')) as ReceivedCall[]).filter(call => call.path.startsWith(path)),
    /** The records that the app sent to the log collector. */
    getLogs: (): Promise<Record<string, unknown>[]> => ask('logs'),
    /** What pages told the stand-ins for trackers, in order: see `TRACKERS` in server/config.ts. */
    getTracked: async (tracker?: string): Promise<TrackedRecord[]> =>
      ((await ask('tracked')) as TrackedRecord[]).filter(record => !tracker || record.tracker === tracker),
    /** From now on the storefront's configuration has this value at the path. */
    setConfig: (path: string, value: string): Promise<void> => ask('configs', { path, value }),
    /** Calls that the storefront does not know: a test that ends well leaves none. */
    getUnknownCalls: (): Promise<string[]> => ask('unknown-calls'),
    /** Mistakes in calls: see findFlaws.ts. */
    getFlaws: (): Promise<string[]> => ask('flaws'),
    /** From now on, answers take other forms: see speakOtherwise.ts. */
    speakOtherwise: (): Promise<void> => ask('dialect', {}),
    /** Creates a customer who is signed in with this token. */
    signIn: (customer: NewCustomer = {}): Promise<{ token: string; customer: Customer }> => ask('customers', customer),
    /** The confirmation code that this phone got last, if it was not used. */
    getCode: async (phone: string) =>
      ((await ask('codes')) as SentCode[]).findLast(sent => sent.phone === toPhone(phone))?.code,
    /** The token in the last letter to this address with a link for a new password. */
    getPasswordToken: (email: string) => getLink('password', email),
    /** The `hash` in the last letter with a link that confirms this address. */
    getConfirmationHash: (email: string) => getLink('confirmation', email),
    /** From now on nobody has this size, no shop either. */
    sellOut: (sizeId: number): Promise<void> => ask('sold-out', { sizeId }),
    /** The bank has the money, as if the customer had paid in another tab. */
    payOrder: (orderId: number): Promise<void> => ask('payments', { orderId }),
    /** The customer has just bought these products in one of our shops. */
    addPurchase: (customerId: number, ...lines: ShopPurchaseLine[]): Promise<void> =>
      ask('purchases', { customerId, lines }),
    /** Gives the push's id. `getPushes` tells its status: 5 is received, 6 opened. */
    sendPush: (push: { customerId: number; body: string; click_action?: string }): Promise<number> =>
      ask('pushes', push),
    getPushes: (): Promise<{ id: number; status?: number }[]> => ask('pushes'),
    /** Puts the storefront's clock forward: orders go on their way, payments lapse. */
    passMinutes: (minutes: number): Promise<void> => ask('time', { minutes }),
    /** What a night or a month ends: everybody's sessions, carts, or codes with the numbers that they have confirmed. */
    forget: (...what: Forgettable[]): Promise<void> => ask('forget', { what }),
    reset: (): Promise<void> => ask('reset', {}),
  }
}
