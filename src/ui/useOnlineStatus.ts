import { onBeforeUnmount, onMounted, ref } from 'vue'

type Status = 'online' | 'offline'

/** Both flags are false until the component is mounted. `onChange` is called at every later change. */
export function useOnlineStatus(onChange?: (status: Status) => void) {
  const OnlineOnly = ref(false)
  const OfflineOnly = ref(false)

  function show(status: Status) {
    OnlineOnly.value = status === 'online'
    OfflineOnly.value = status === 'offline'
  }
  function hear({ type }: Event) {
    onChange?.(type as Status)
    show(type as Status)
  }

  onMounted(() => {
    show(navigator.onLine ? 'online' : 'offline')
    addEventListener('online', hear)
    addEventListener('offline', hear)
  })
  onBeforeUnmount(() => {
    removeEventListener('online', hear)
    removeEventListener('offline', hear)
  })
  return { OnlineOnly, OfflineOnly }
}
