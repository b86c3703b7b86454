import { computed } from 'vue'
import { useStore } from '@/data/store'

/** Turns a stored video path into an address. */
export function useVideoPath() {
  const { state } = useStore()
  const baseUrl = computed(() => state.config.baseUrl)

  function prepareVideoPath(path = '') {
    return !path || path.startsWith('http') ? path : `${baseUrl.value}/media/${path}`
  }
  return { baseUrl, prepareVideoPath }
}
