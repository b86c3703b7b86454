import { getStore, isServer } from '@/app/application'
import { failureText } from '../failureText'
import type { Call } from './call'
import type { ElasticMemoryCache } from './ElasticMemoryCache'
import { SearchIndexTaskClient } from './SearchIndexTaskClient'
import { sendFromBrowser } from './sendFromBrowser'
import { serverAnswers } from './serverAnswers'

/** Milliseconds that an answer may be served from memory. */
const defaultLife = 120_000

/** The search index, called from a browser or from the server that renders a page. It rejects with a text. */
export class WebEsTaskClient extends SearchIndexTaskClient {
  private readonly config = getStore().state.config
  private cache?: ElasticMemoryCache

  protected async send<T>(call: Call): Promise<T> {
    const life = call.memoryCacheTimeout ?? defaultLife
    const kept = life && (isServer ? serverAnswers : this.cache)?.find<T>(call, life)
    if (kept) return kept
    try {
      const answer = await sendFromBrowser<T>(call, 'webEsTaskClient')
      if (life && !Object(answer).error) void this.keep(call, answer)
      return answer
    } catch (failure) {
      throw failureText(failure) || failure
    }
  }

  /** The code for it loads with the first answer. */
  private async keep(call: Call, answer: unknown) {
    const { isEnabledMemoryStorage, server } = this.config
    if (!isEnabledMemoryStorage) return
    // Written down at once: the answer belongs to its reader from now on.
    const text = JSON.stringify(answer)
    if (isServer) return serverAnswers.keep(call, text)
    try {
      const { ElasticMemoryCache } = await import('./ElasticMemoryCache')
      this.cache ??= new ElasticMemoryCache({ maxMemoryLimitMb: server.elasticMemoryCacheQuotaMb, isMobileApp: false })
      this.cache.keep(call, text)
    } catch (failure) {
      console.error(`Cannot store cache for ${call.path}, ${failureText(failure)}`)
    }
  }
}
