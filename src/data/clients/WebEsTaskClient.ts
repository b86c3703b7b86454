import type { Call } from './call'
import { failureText } from './client'
import type { ElasticMemoryCache } from './ElasticMemoryCache'
import { SearchIndexTaskClient } from './SearchIndexTaskClient'
import { sendFromBrowser } from './sendFromBrowser'

/** Milliseconds that an answer may be served from memory. */
const defaultLife = 120_000

/** The search index, called from a browser or from the server that renders a page. It rejects with a text. */
export class WebEsTaskClient extends SearchIndexTaskClient {
  loadElasticMemoryCache?: () => Promise<ElasticMemoryCache>
  private cache?: ElasticMemoryCache

  protected async send<T>(call: Call): Promise<T> {
    const life = call.memoryCacheTimeout ?? defaultLife
    const kept = life && (await this.cache?.find<T>(call, life))
    if (kept) return kept
    try {
      const answer = await sendFromBrowser<T>(call, 'webEsTaskClient')
      if (life && !Object(answer).error) void this.keep(call, answer)
      return answer
    } catch (failure) {
      throw failureText(failure) || failure
    }
  }

  private async keep(call: Call, answer: unknown) {
    if (!this.loadElasticMemoryCache) return
    // Written down at once: the answer belongs to its reader from now on.
    const text = JSON.stringify(answer)
    try {
      this.cache = await this.loadElasticMemoryCache()
      await this.cache.keep(call, text)
    } catch (failure) {
      console.error(`Cannot store cache for ${call.path}, ${failureText(failure)}`)
    }
  }
}
