import { onActivated, onBeforeUnmount, onDeactivated, onMounted, ref } from 'vue'

/** Calls `begin` when the component shows, and what that returns when it hides, as a kept listing does. */
export function whileShown(begin: () => () => void) {
  let end: (() => void) | undefined
  const show = () => {
    end ??= begin()
  }
  const hide = () => {
    end?.()
    end = undefined
  }
  onMounted(show)
  onActivated(show)
  onDeactivated(hide)
  onBeforeUnmount(hide)
}

export function useIsShown() {
  const isShown = ref(false)
  whileShown(() => {
    isShown.value = true
    return () => {
      isShown.value = false
    }
  })
  return isShown
}
