import { ref, shallowRef } from 'vue'
import { newestOnly } from '@/core/newestOnly'

/**
 * For a block that loads data of its own, once it is mounted or comes near. `load` asks, also for another try: only the
 * newest question counts. Show `LoadFailure` while `isFailed`. `data` is the last answer, and `tell` is given the
 * failures. `refresh` asks again for what shows already: it stays until the new answer is there, also if that never
 * comes.
 */
export function useLoad<Data>(ask: () => Promise<Data>, tell?: (failure: unknown) => unknown) {
  const data = shallowRef<Data>()
  const isLoading = ref(false)
  const isFailed = ref(false)

  async function load() {
    const isNewest = newestOnly(data, 'load')
    isLoading.value = true
    try {
      const answer = await ask()
      if (!isNewest()) return
      data.value = answer
      isFailed.value = false
    } catch (failure) {
      // Store actions have logged it already.
      if (!isNewest()) return
      isFailed.value = true
      tell?.(failure)
    } finally {
      if (isNewest()) isLoading.value = false
    }
  }

  async function refresh() {
    if (isLoading.value) return
    if (isFailed.value) return load()
    const isNewest = newestOnly(data, 'load')
    const answer = await ask().catch(() => data.value)
    if (isNewest()) data.value = answer
  }
  return { data, isLoading, isFailed, load, refresh }
}
