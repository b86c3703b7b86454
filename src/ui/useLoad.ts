import { ref, shallowRef } from 'vue'
import { newestOnly } from '@/core/newestOnly'

/**
 * For a block that loads data of its own, once it is mounted or comes near. `load` asks, also for another try: only the
 * newest question counts. Show `LoadFailure` while `isFailed`. `data` is the last answer, and `tell` is given the
 * failures.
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
  return { data, isLoading, isFailed, load }
}
