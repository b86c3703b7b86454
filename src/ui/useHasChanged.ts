import { ref, watch } from 'vue'

/** True from the first change of a value on: what is needed only then can also load then. */
export function useHasChanged(value: () => unknown) {
  const hasChanged = ref(false)
  watch(
    value,
    () => {
      hasChanged.value = true
    },
    { once: true },
  )
  return hasChanged
}
