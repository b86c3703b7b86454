import { getStore, isServer } from '@/core/application'
import { readCartToken, readUserToken } from '../storage/tokens'
import type { Call } from './call'
import type { ApiError, RequestOptions, TaskClient } from './client'
import { getApiHeaders, getDefaultHeaders } from './headers'
import { lateAnswerText } from './lateAnswerText'
import { readGaCookie } from './readGaCookie'
import { checkMissingQuote, checkSessionExpired } from './responseChecks'
import { sendFromBrowser } from './sendFromBrowser'
import { untilDeadline } from './shareAnswer'

/** These GETs change something on the server. */
const changingGets = /\/(cart\/clear|deactivate|delete-user|email-confirmation|logout-all-devices|reorder)\b/

/** What the storefront API's client does everywhere; a browser and the phone app differ in how they send. */
export abstract class StorefrontTaskClient implements TaskClient {
  protected abstract send<T>(call: Call): Promise<T>
  protected abstract readGaClientId(): string | undefined

  get<T>(path: string, options?: RequestOptions) {
    return this.request<T>('GET', path, undefined, options)
  }

  post<T>(path: string, body?: unknown, options?: RequestOptions) {
    return this.request<T>('POST', path, body, options)
  }

  delete<T>(path: string, options?: RequestOptions) {
    return this.request<T>('DELETE', path, undefined, options)
  }

  private async request<T>(method: Call['method'], path: string, body: unknown, options: RequestOptions = {}) {
    const { baseUrl, api } = getStore().state.config
    // Only the shop's own servers may learn who the customer is.
    const isOwn = path.startsWith('/') || [baseUrl, api.url].some(origin => origin && path.startsWith(`${origin}/`))
    const token = isOwn ? readUserToken() : ''
    const cartToken = isOwn ? readCartToken() : undefined
    const answer = this.send<T>({
      isRepeatable: method === 'GET' && !changingGets.test(path),
      ...options,
      method,
      path: path.replace('{{token}}', () => encodeURIComponent(token)),
      body,
      headers: {
        ...getDefaultHeaders(),
        ...(isOwn && { ...getApiHeaders(), 'X-Ga-Cid': this.readGaClientId() || undefined }),
        ...options.headers,
      },
    })
    await Promise.allSettled([answer])
    // The customer has signed out meanwhile. Status 401 makes it a refusal, so that nobody asks what became of the
    // call.
    if (token && token !== readUserToken() && !options.isForEverybody) {
      throw { message: lateAnswerText, status: 401 } satisfies ApiError
    }
    try {
      return await answer
    } catch (failure) {
      const { message } = failure as ApiError
      if (!options.asksForSession) checkSessionExpired(message, token)
      checkMissingQuote(message, cartToken)
      throw failure
    }
  }
}

/** The storefront API, called from a browser or from the server that renders a page. */
export class WebTaskClient extends StorefrontTaskClient {
  protected send<T>(call: Call) {
    const answer = sendFromBrowser<T>(call, 'webTaskClient')
    return isServer ? untilDeadline(answer) : answer
  }

  protected readGaClientId() {
    return isServer ? undefined : readGaCookie()
  }
}
