import { getStore, isServer } from '@/core/application'
import { failureText } from '@/core/failureText'
import type { Call } from './call'
import type { ElasticMemoryCache } from './ElasticMemoryCache'
import { SearchIndexTaskClient } from './SearchIndexTaskClient'
import { sendFromBrowser } from './sendFromBrowser'
import { shareAnswer } from './shareAnswer'
import { untilDeadline } from './untilDeadline'

/** Milliseconds that an answer may be served from memory. */
const defaultLife = 120_000

/** The search index, called from a browser or from the server that renders a page. It rejects with a text. */
export class WebEsTaskClient extends SearchIndexTaskClient {
  private readonly config = getStore().state.config
  private cache?: ElasticMemoryCache

  protected async send<T>(call: Call): Promise<T> {
    const life = call.memoryCacheTimeout ?? defaultLife
    const ask = () => sendFromBrowser<T>(call, 'webEsTaskClient')
    try {
      if (isServer) return await untilDeadline(life ? shareAnswer(call, life, ask) : ask())
      const kept = life && this.cache?.find<T>(call, life)
      if (kept) return kept
      const answer = await ask()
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
    try {
      const { ElasticMemoryCache } = await import('./ElasticMemoryCache')
      this.cache ??= new ElasticMemoryCache({ maxMemoryLimitMb: server.elasticMemoryCacheQuotaMb, isMobileApp: false })
      this.cache.keep(call, text)
    } catch (failure) {
      console.error(`Cannot store cache for ${call.path}, ${failureText(failure)}`)
    }
  }
}
