import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'

/** Runs when the component shows, and what that gives when it doesn't: a listing that is kept for the way back keeps still. */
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
