import type { Call } from './call'
import type { EsTaskClient, RequestOptions } from './client'
import { getCityHeaders, getDefaultHeaders } from './headers'

/** What the search index's client does everywhere. Nothing it calls changes anything, so all of it can be repeated. */
export abstract class SearchIndexTaskClient implements EsTaskClient {
  protected abstract send<T>(call: Call): Promise<T>

  get<T>(path: string, options?: RequestOptions) {
    return this.request<T>('GET', path, undefined, options)
  }

  post<T>(path: string, body?: unknown, options?: RequestOptions) {
    return this.request<T>('POST', path, body, options)
  }

  private async request<T>(method: Call['method'], path: string, body: unknown, options: RequestOptions = {}) {
    return this.send<T>({
      isRepeatable: true,
      readsError: true,
      ...options,
      method,
      path,
      body,
      headers: { ...getDefaultHeaders(), ...getCityHeaders(), ...options.headers },
    })
  }
}
