import type { Customer } from '@/data/records/customer'
import type { Fault, ReceivedCall } from './Shop'

/** What a test can do with the storefront behind `url`, besides using it. */
export function controls(url: string) {
  async function ask(path: string, body?: unknown) {
    const request = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) }
    const answer = await fetch(`${url}/test/${path}`, { headers: { 'content-type': 'application/json' }, ...request })
    if (!answer.ok)
      throw new Error(`The storefront's control "${path}" answered ${answer.status}: ${await answer.text()}`)
    return answer.json()
  }
  return {
    /** From now on, calls that fit go wrong. */
    addFault: (fault: Fault): Promise<void> => ask('faults', fault),
    /** What arrived, in order; with a path, only the calls that begin with it. */
    getCalls: async (path = ''): Promise<ReceivedCall[]> =>
      ((await ask('calls')) as ReceivedCall[]).filter(call => call.path.startsWith(path)),
    /** The records that the app sent to the log collector. */
    getLogs: (): Promise<Record<string, unknown>[]> => ask('logs'),
    /** Calls that the storefront does not know: a test that ends well leaves none. */
    getUnknownCalls: (): Promise<string[]> => ask('unknown-calls'),
    /** Signs a new customer in; the token is what the app keeps of a sign-in. */
    signIn: (customer: Partial<Customer> = {}): Promise<{ token: string }> => ask('customers', customer),
    reset: (): Promise<void> => ask('reset', {}),
  }
}
