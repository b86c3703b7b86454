import { getApplication } from '@/app/application'
import { safeJsonParse } from '@/data/safeJsonParse'
import { type Call, getCallUrl } from './call'
import { defaultRequestTimeout, timeoutMessage } from './defaultRequestTimeout'
import { stringifyHeaders } from './headers'
import { retryRequest } from './retryRequest'

export interface WebResponse {
  status: number
  ok: boolean
  headers: Headers
  url: string
  /** What the JSON says, or the text itself where it is none. */
  data: unknown
}

/** Sends with `fetch`, in a browser and on the server. Every status is an answer. */
export const RequestSender = {
  async sendRequest(call: Call): Promise<WebResponse> {
    const { store, context } = getApplication()
    const { retry } = store.state.config
    const canceller = new AbortController()
    // One time-out for all attempts and the pauses between them.
    const timer = setTimeout(() => canceller.abort(new Error(timeoutMessage)), call.timeout || defaultRequestTimeout)
    const request: RequestInit = {
      method: call.method,
      headers: stringifyHeaders(call.headers),
      body: call.body === undefined ? undefined : JSON.stringify(call.body),
      signal: canceller.signal,
    }
    try {
      return await retryRequest({
        requestHandler: url => ask(url, request),
        options: getCallUrl(call),
        retryLimit: call.isRepeatable ? retry.limit : 0,
        retryDelay: retry.delay,
      })
    } catch (failure) {
      if (context) context.isCutOff = true
      throw failure
    } finally {
      clearTimeout(timer)
    }
  },
}

async function ask(address: string, request: RequestInit): Promise<WebResponse> {
  try {
    const response = await fetch(address, request)
    const text = await response.text()
    const { status, ok, headers, url } = response
    return { status, ok, headers, url, data: safeJsonParse(text) ?? text }
  } catch {
    throw request.signal?.aborted ? request.signal.reason : new Error('Network Error')
  }
}
