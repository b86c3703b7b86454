import type { App } from 'vue'
import type { RouteLocationNormalized, Router } from 'vue-router'
import type { Bus } from './bus'
import type { Head } from './useHead'

/**
 * One running shop: the browser has one, the server one for each page that it renders. Store and clients add their
 * fields by `declare module`, in their own files.
 */
export interface Application {
  app: App
  router: Router
  head: Head
  bus: Bus
  /** The page that the customer has asked for, until it is open. */
  wantedPage?: RouteLocationNormalized
  /** Calls `tell` once no page is on its way any more: the wanted one is open, or the one before stays. */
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
  /** A call couldn't reach the storefront: the page would lack things that exist. */
  isStorefrontDown?: boolean
  /** Something that the page can do without is missing: the browser will ask for it at once. */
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

/** The server renders many pages at once: an `AsyncLocalStorage` keeps their applications apart. */
export function keepApplicationIn(storage: Holders) {
  holders = storage
}
export function setApplication(application: Application | undefined) {
  const holder = holders.getStore()
  if (holder) holder.application = application
}
/** On the server: runs `work` with this application, or with the one that `work` itself makes. */
export async function runWith<Result>(application: Application | undefined, work: () => Promise<Result>) {
  const holder: Holder = { application }
  try {
    return await holders.run(holder, work)
  } finally {
    // Kept-alive sockets hold the async context: without this every rendered page leaks.
    holder.application = undefined
  }
}

/** The application that this code runs for, also outside of components. Don't keep it: on the server there are many. */
export function getApplication(): Application {
  const application = holders.getStore()?.application
  if (!application) throw new Error('No application is running here')
  return application
}
export const hasApplication = () => !!holders.getStore()?.application

export const getStore = () => getApplication().store
export const getRouter = () => getApplication().router

/** The application's event bus. A component takes its listeners off when it goes. */
export const $bus: Bus = {
  $emit: (...event) => getApplication().bus.$emit(...event),
  $on: (...event) => getApplication().bus.$on(...event),
  $off: (...event) => getApplication().bus.$off(...event),
}

/** True while a page is rendered on the server. */
export const isServer = import.meta.env.SSR
