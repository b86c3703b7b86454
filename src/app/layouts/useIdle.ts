import { onMounted, ref } from 'vue'
import { whenIdle } from '@/core/whenIdle'

/** True once the browser has nothing better to do after the first render; never on a server. */
export function useIdle() {
  const isIdle = ref(false)
  onMounted(() => {
    whenIdle(() => {
      isIdle.value = true
    })
  })
  return isIdle
}
