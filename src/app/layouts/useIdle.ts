import { onMounted, ref } from 'vue'

/** True once the browser has nothing better to do after the first render; never on a server. */
export function useIdle() {
  const isIdle = ref(false)
  const wake = () => {
    isIdle.value = true
  }
  onMounted(() => {
    // Safari has no idle callback.
    if ('requestIdleCallback' in window) requestIdleCallback(wake, { timeout: 2000 })
    else setTimeout(wake, 200)
  })
  return isIdle
}
