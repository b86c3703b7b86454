import { onBeforeUnmount, onMounted } from 'vue'

/** Listens while the component stands; with a delay, once for a burst of events, that many milliseconds after its last. */
export function useWindowEvent<Name extends keyof WindowEventMap>(
  name: Name,
  handler: (event: WindowEventMap[Name]) => unknown,
  { delay = 0 } = {},
) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const listener = (event: WindowEventMap[Name]) => {
    if (!delay) return handler(event)
    clearTimeout(timer)
    timer = setTimeout(handler, delay, event)
  }
  onMounted(() => addEventListener(name, listener, { passive: true }))
  onBeforeUnmount(() => {
    clearTimeout(timer)
    removeEventListener(name, listener)
  })
  return listener
}
