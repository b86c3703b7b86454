import { onBeforeUnmount, onMounted } from 'vue'

/** Listens while the component stands; with a delay, once for a burst of events, that many milliseconds after its last. */
export function useWindowEvent(event: keyof WindowEventMap, handler: () => unknown, { delay = 0 } = {}) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const listener = () => {
    if (!delay) return handler()
    clearTimeout(timer)
    timer = setTimeout(handler, delay)
  }
  onMounted(() => addEventListener(event, listener, { passive: true }))
  onBeforeUnmount(() => {
    clearTimeout(timer)
    removeEventListener(event, listener)
  })
  return listener
}
