import { isServer } from '@/app/application'
import { getEsTaskClient } from './client'
import type { ElasticMemoryCache } from './ElasticMemoryCache'
import type { MemoryStorageOptions } from './MemoryStorage'
import type { WebEsTaskClient } from './WebEsTaskClient'

/** From now on, answers of the search index are kept in memory. The code for it loads with the first answer. */
export function installElasticMemoryCache(options: MemoryStorageOptions) {
  if (isServer || options.isMobileApp) return
  let cache: Promise<ElasticMemoryCache> | undefined
  const load = async () => new (await import('./ElasticMemoryCache')).ElasticMemoryCache(options)
  const client = getEsTaskClient() as WebEsTaskClient
  client.loadElasticMemoryCache = () => (cache ??= load())
}
