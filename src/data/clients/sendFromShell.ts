import type { HttpResponse } from '@capacitor/core'
import { getStore } from '@/core/application'
import { failureText } from '@/core/failureText'
import { learnShopTime } from '@/core/shopTime'
import { http } from '@/native/http'
import { type Call, defaultRequestTimeout, getCallUrl, timeoutMessage } from './call'
import { chooseMessage, type Envelope, hasError } from './chooseMessage'
import type { ApiError } from './client'
import { stringifyHeaders } from './headers'
import { checkVaritiBlock } from './responseChecks'
import { retryRequest } from './retryRequest'
import { SearchIndexTaskClient } from './WebEsTaskClient'
import { StorefrontTaskClient } from './WebTaskClient'

/** The storefront API, called from the phone app. */
export class MobileAppTaskClient extends StorefrontTaskClient {
  private gaClientId?: string

  protected send<T>(call: Call) {
    return sendFromShell<T>(
      { ...call, body: call.body ?? (call.method === 'POST' ? {} : undefined) },
      'MobileAppTaskClient',
    )
  }

  protected readGaClientId() {
    if (!this.gaClientId) {
      window.ga?.(tracker => {
        this.gaClientId = tracker?.get('clientId')
      })
    }
    return this.gaClientId
  }
}

/** The search index, called from the phone app. */
export class MobileEsTaskClient extends SearchIndexTaskClient {
  protected send<T>(call: Call) {
    return sendFromShell<T>(call, 'MobileEsTaskClient')
  }
}

/** Gives the `result` of the call's answer, through the phone's own HTTP layer. Rejects as `sendFromBrowser` does. */
async function sendFromShell<T>(call: Call, clientName: string): Promise<T> {
  const response = await ask(call, clientName).catch(failure => {
    throw NativeErrorBuilder.buildError(failure)
  })
  const { status, data } = response
  if (status === 404 && call.isMissingNull && typeof data === 'object') return null as T
  if (status !== 200 || (!call.readsError && hasError(data))) throw NativeErrorBuilder.buildError(response)
  // A document has no `result` around it.
  if (call.path.includes('print-formular')) return data
  const result = (data as Envelope)?.result
  if (result === undefined) throw 'Response result is undefined'
  return result as T
}

/** What Android and iOS say of a time-out. */
const nativeTimeoutMessages = ['timeout', 'The request timed out.']

/** Phones have many texts for a broken connection: the customer reads the app's own. */
const request: typeof http.request = options =>
  http.request(options).catch(failure => {
    throw new Error(nativeTimeoutMessages.includes(failureText(failure)) ? timeoutMessage : 'Network Error')
  })

async function ask(call: Call, clientName: string) {
  const { retry } = getStore().state.config
  const response = await retryRequest({
    requestHandler: request,
    options: {
      // Written out in full: phones refuse an address with letters that are not encoded.
      url: new URL(getCallUrl(call), location.href).href,
      method: call.method,
      data: call.body,
      headers: stringifyHeaders(call.headers),
      readTimeout: call.timeout || defaultRequestTimeout,
      responseType: call.responseType,
    },
    retryLimit: call.isRepeatable ? retry.limit : 0,
    retryDelay: retry.delay,
  })
  const { Date: date, date: sameDate } = response.headers
  if (call.method !== 'GET') learnShopTime(date ?? sameDate)
  checkVaritiBlock(response, clientName)
  return response
}

const NativeErrorBuilder = {
  buildError: (failure: HttpResponse | Error | string): ApiError =>
    typeof failure === 'object' && 'status' in failure
      ? {
          code: failure.status,
          message: chooseMessage(failure.data),
          status: failure.status,
        }
      : { message: failureText(failure) },
}
