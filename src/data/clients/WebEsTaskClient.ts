import { getStore, isServer } from '@/core/application'
import { failureText } from '@/core/failureText'
import type { Call } from './call'
import { hasError } from './chooseMessage'
import type { EsTaskClient, RequestOptions } from './client'
import type { ElasticMemoryCache } from './ElasticMemoryCache'
import { getCityHeaders, getDefaultHeaders } from './headers'
import { sendFromBrowser } from './sendFromBrowser'
import { shareAnswer, untilDeadline } from './shareAnswer'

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

/** Milliseconds that an answer may be served from memory. */
const defaultMaxAge = 120_000

/** The search index, called from a browser or from the server that renders a page. It rejects with a text. */
export class WebEsTaskClient extends SearchIndexTaskClient {
  private readonly config = getStore().state.config
  private cache?: ElasticMemoryCache

  protected async send<T>(call: Call): Promise<T> {
    const maxAge = call.memoryCacheTimeout ?? defaultMaxAge
    const ask = () => sendFromBrowser<T>(call, 'webEsTaskClient')
    try {
      if (isServer) return await untilDeadline(maxAge ? shareAnswer(call, maxAge, ask) : ask())
      // The question may be the store's own record, which can change before the answer comes.
      const asked = { ...call, body: call.body && JSON.parse(JSON.stringify(call.body)) }
      const cached = maxAge && this.cache?.find<T>(asked, maxAge)
      if (cached) return cached
      const answer = await ask()
      if (maxAge && !hasError({ result: answer })) void this.keep(asked, answer)
      return answer
    } catch (failure) {
      throw failureText(failure) || failure
    }
  }

  /** Loads the cache's code with the first answer. */
  private async keep(call: Call, answer: unknown) {
    const { isEnabledMemoryStorage, server } = this.config
    if (!isEnabledMemoryStorage) return
    // Written at once: whoever gets the answer may change it.
    const text = JSON.stringify(answer)
    try {
      const { ElasticMemoryCache } = await import('./ElasticMemoryCache')
      this.cache ??= new ElasticMemoryCache({ maxMemoryLimitMb: server.elasticMemoryCacheQuotaMb, isMobileApp: false })
      this.cache.keep(call, text)
    } catch (failure) {
      console.error(`Cannot store cache for ${call.path}, ${failureText(failure)}`)
    }
  }
}
