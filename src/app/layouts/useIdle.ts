import { onMounted, ref } from 'vue'
import { whenIdle } from '@/core/whenIdle'

/** Becomes true in the browser's first idle moment after the page was drawn; never on the server. */
export function useIdle() {
  const isIdle = ref(false)
  onMounted(() => {
    whenIdle(() => {
      isIdle.value = true
    })
  })
  return isIdle
}
