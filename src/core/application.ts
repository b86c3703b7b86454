import type { App } from 'vue'
import type { RouteLocationNormalized, Router } from 'vue-router'
import type { Bus } from './bus'
import type { Head } from './useHead'

/**
 * One running shop: the browser has one, the server one for each page that it renders. Store and clients add themselves
 * by `declare module`, where they are written.
 */
export interface Application {
  app: App
  router: Router
  head: Head
  bus: Bus
  /** Where the customer wants to go, from the press until they are there. */
  wantedPage?: RouteLocationNormalized
  /** Calls once when no page is on its way any more: the one that was wanted last shows, or the one before stays. */
  whenArrived(tell: () => void): void
  /** On the server only. */
  context?: RenderContext
}

/** How a page answers the request that renders it. */
export interface RenderContext {
  redirectWithMiddlewareFinish(answer: { path: string; code: number }): void
  setStatus(code: number): void
  /** The request's cookies. */
  cookies: Record<string, string>
  /** A call found no storefront: what would be drawn now lacks things that are there. */
  isStorefrontDown?: boolean
  /** The page is drawn without something that it can do without: the browser will ask for it at once. */
  isIncomplete?: boolean
  /** Ends calls that the page no longer waits for: see `optional`. */
  deadline?: AbortSignal
}

type Holder = { application?: Application }
interface Holders {
  getStore(): Holder | undefined
  run<Result>(holder: Holder, work: () => Result): Result
}
const only: Holder = {}
let holders: Holders = { getStore: () => only, run: (_, work) => work() }

/** The server keeps many applications at once, each with the work for its page, in an `AsyncLocalStorage`. */
export function keepApplicationIn(storage: Holders) {
  holders = storage
}
export function setApplication(application: Application | undefined) {
  const holder = holders.getStore()
  if (holder) holder.application = application
}
/** On the server, `work` has this application for its own, or the one that it makes. */
export async function runWith<Result>(application: Application | undefined, work: () => Promise<Result>) {
  const holder: Holder = { application }
  try {
    return await holders.run(holder, work)
  } finally {
    // Kept-alive sockets hold the async context: without this every rendered page leaks.
    holder.application = undefined
  }
}

/** The application that this code runs for, outside of components too. Ask anew at each use; never keep the answer in a file. */
export function getApplication(): Application {
  const application = holders.getStore()?.application
  if (!application) throw new Error('No application is running here')
  return application
}
export const hasApplication = () => !!holders.getStore()?.application

export const getStore = () => getApplication().store
export const getRouter = () => getApplication().router

/** The application's event bus. A component takes off what it put on. */
export const $bus: Bus = {
  $emit: (...event) => getApplication().bus.$emit(...event),
  $on: (...event) => getApplication().bus.$on(...event),
  $off: (...event) => getApplication().bus.$off(...event),
}

/** True while a page is rendered on the server. */
export const isServer = import.meta.env.SSR
