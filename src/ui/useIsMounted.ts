import { onMounted, ref } from 'vue'

/** For what only a browser knows: false in the first render, which must match the server's. */
export function useIsMounted() {
  const isMounted = ref(false)
  onMounted(() => {
    isMounted.value = true
  })
  return { isMounted }
}
