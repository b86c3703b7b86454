import { onBeforeUnmount, onMounted } from 'vue'

/**
 * Calls `refresh` when the customer comes back to the page from another tab, another app or the bank: what it shows may
 * have changed meanwhile.
 */
export function whenShownAgain(refresh: () => unknown) {
  const check = () => void (document.visibilityState === 'visible' && refresh())
  onMounted(() => document.addEventListener('visibilitychange', check))
  onBeforeUnmount(() => document.removeEventListener('visibilitychange', check))
}
