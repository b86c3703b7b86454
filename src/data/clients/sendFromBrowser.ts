import { getApplication } from '@/core/application'
import { failureText } from '@/core/failureText'
import { safeJsonParse } from '@/core/safeJsonParse'
import { learnShopTime } from '@/core/shopTime'
import { type Call, defaultRequestTimeout, getCallUrl, timeoutMessage } from './call'
import { chooseMessage, type Envelope, hasError, readFailure } from './chooseMessage'
import type { ApiError } from './client'
import { stringifyHeaders } from './headers'
import { checkVaritiBlock } from './responseChecks'
import { retryRequest } from './retryRequest'

/** Gives the `result` of the call's answer. Rejects with an `ApiError`, or with a text where no server spoke. */
export async function sendFromBrowser<T>(call: Call, clientName: string): Promise<T> {
  const response = await RequestSender.sendRequest(call).catch(failure => {
    throw WebErrorBuilder.buildError(failure)
  })
  try {
    checkVaritiBlock(response, clientName)
  } catch (failure) {
    throw failureText(failure)
  }
  const { ok, status, data } = response
  if (status === 404 && call.isMissingNull && typeof data === 'object') return null as T
  if (!ok || (!call.readsError && hasError(data))) throw WebErrorBuilder.buildError(response)
  const result = (data as Envelope)?.result
  if (result === undefined) throw 'Response result is undefined'
  return result as T
}

const WebErrorBuilder = {
  buildError(failure: WebResponse | Error): ApiError {
    if (failure instanceof Error) return { message: failure.message }

    const { status, ok, data } = failure
    if (status === 404 && typeof data === 'string') return { code: status, message: 'Missing API endpoint', status }
    const { code } = (data as Envelope) ?? {}
    return {
      message: chooseMessage(data, ok ? '' : `Request failed with status code ${status}`),
      code: code || undefined,
      resultCode: readFailure(data).resultCode || undefined,
      status,
    }
  },
}

interface WebResponse {
  status: number
  ok: boolean
  headers: Headers
  url: string
  /** The parsed JSON, or the text itself if it isn't JSON. */
  data: unknown
}

/** Sends with `fetch`, in a browser and on the server. Every status is an answer. */
const RequestSender = {
  async sendRequest(call: Call): Promise<WebResponse> {
    const { store, context } = getApplication()
    const { retry, api } = store.state.config
    const canceller = new AbortController()
    // One time-out for all attempts and the pauses between them.
    const timeout = call.timeout || api.timeout || defaultRequestTimeout
    const timer = setTimeout(() => canceller.abort(new Error(timeoutMessage)), timeout)
    const request: RequestInit = {
      method: call.method,
      headers: stringifyHeaders(call.headers),
      body: call.body === undefined ? undefined : JSON.stringify(call.body),
      signal: canceller.signal,
    }
    try {
      const response = await retryRequest({
        requestHandler: url => ask(url, request),
        options: getCallUrl(call),
        retryLimit: call.isRepeatable ? retry.limit : 0,
        retryDelay: retry.delay,
      })
      if (context && isGatewayAnswer(response)) context.isStorefrontDown = true
      return response
    } catch (failure) {
      if (context) context.isStorefrontDown = true
      throw failure
    } finally {
      clearTimeout(timer)
    }
  },
}

/** The storefront answers in JSON. Any other text is from a server in front of it that can't reach it. */
const isGatewayAnswer = ({ status, data }: WebResponse) => typeof data === 'string' && status !== 404

async function ask(address: string, request: RequestInit): Promise<WebResponse> {
  try {
    const response = await fetch(address, request)
    const text = await response.text()
    const { status, ok, headers, url } = response
    if (request.method !== 'GET') learnShopTime(headers.get('date') ?? '')
    return { status, ok, headers, url, data: safeJsonParse(text) ?? text }
  } catch {
    throw request.signal?.aborted ? request.signal.reason : new Error('Network Error')
  }
}
