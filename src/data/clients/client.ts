import { getApplication } from '@/core/application'
import { WebEsTaskClient } from './WebEsTaskClient'
import { WebTaskClient } from './WebTaskClient'

export interface RequestOptions {
  /** Query parameters. */
  params?: Record<string, string | number | boolean | undefined>
  /** These win over the client's own headers. */
  headers?: Record<string, string | number | boolean>
  /** Milliseconds; 60000 by default. */
  timeout?: number
  /** For documents: the phone app gets them as Base64. */
  responseType?: 'blob'
  /** How long the search-index client may answer this call from memory, in milliseconds; 0 is not at all. */
  memoryCacheTimeout?: number
  /** The call can be sent again after a network failure without doing anything twice. */
  isRepeatable?: boolean
  /** The caller reads `error` in the answer itself: it is no failure. */
  readsError?: boolean
  /** Status 404 says that there is no such thing: the answer is null. */
  isMissingNull?: boolean
  /** The caller asks whether the session still holds: nobody is signed out, or told, when it doesn't. */
  asksForSession?: boolean
  /** The answer says nothing of the customer: it still counts when they have signed out meanwhile. */
  isForEverybody?: boolean
}

/** What a failed call rejects with; some failures are a plain text: see `failureText`. */
export interface ApiError {
  code?: number | string
  message: string
  resultCode?: unknown
  /** The answer's. Without it, the storefront has not answered. */
  status?: number
}

/** The storefront API: customers, carts, orders. */
export interface TaskClient {
  get<T>(path: string, options?: RequestOptions): Promise<T>
  post<T>(path: string, body?: unknown, options?: RequestOptions): Promise<T>
  delete<T>(path: string, options?: RequestOptions): Promise<T>
}

/** The search index: catalogue, content and configuration. It never learns who the customer is. */
export type EsTaskClient = Pick<TaskClient, 'get' | 'post'>

declare module '@/core/application' {
  interface Application {
    /** Ask `getTaskClient` and `getEsTaskClient` for them: a browser makes its clients for the first call. */
    taskClient?: TaskClient
    esTaskClient?: EsTaskClient
  }
}

// A browser makes its clients here, so that their code loads with the first action that calls a server.
export const getTaskClient = (): TaskClient => (getApplication().taskClient ??= new WebTaskClient())
export const getEsTaskClient = (): EsTaskClient => (getApplication().esTaskClient ??= new WebEsTaskClient())
