import { onMounted, onUnmounted } from 'vue'

/** Calls back when Escape is pressed, unless something inside, such as an open list, has already used the key. */
export function useEscapeKey(onEscapePress: () => void) {
  function onKeydown(event: KeyboardEvent) {
    const isEscape = event.key === 'Escape' || event.key === 'Esc' || event.keyCode === 27
    if (isEscape && !event.defaultPrevented) onEscapePress()
  }
  onMounted(() => document.addEventListener('keydown', onKeydown))
  onUnmounted(() => document.removeEventListener('keydown', onKeydown))
}
