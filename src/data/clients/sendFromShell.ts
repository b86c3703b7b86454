import { getStore } from '@/core/application'
import { http } from '@/native/http'
import { type Call, getCallUrl } from './call'
import { hasError } from './chooseMessage'
import { defaultRequestTimeout, timeoutMessage } from './defaultRequestTimeout'
import { stringifyHeaders } from './headers'
import { NativeErrorBuilder } from './NativeErrorBuilder'
import { checkVaritiBlock } from './responseChecks'
import { retryRequest } from './retryRequest'

/** What Android and iOS say of a time-out. */
const nativeTimeoutMessages = ['timeout', 'The request timed out.']

/** Gives the `result` of the call's answer, through the phone's own HTTP layer. Rejects as `sendFromBrowser` does. */
export async function sendFromShell<T>(call: Call, clientName: string): Promise<T> {
  const response = await ask(call, clientName).catch(failure => {
    const error = NativeErrorBuilder.buildError(failure)
    throw nativeTimeoutMessages.includes(error.message) ? { ...error, message: timeoutMessage } : error
  })
  const { status, data } = response
  if (status === 404 && call.isMissingNull && typeof data === 'object') return null as T
  if (status !== 200 || (!call.readsError && hasError(data))) throw NativeErrorBuilder.buildError(response)
  // A document comes as it is.
  if (call.path.includes('print-formular')) return data
  const { result } = Object(data)
  if (result === undefined) throw 'Response result is undefined'
  return result
}

async function ask(call: Call, clientName: string) {
  const { retry } = getStore().state.config
  const response = await retryRequest({
    requestHandler: http.request,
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
  checkVaritiBlock(response, clientName)
  return response
}
