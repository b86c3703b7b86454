import { onMounted } from 'vue'
import { useStore } from '@/data/store'
import { useWindowEvent } from './useWindowEvent'

/** Tells the store the size of the window: at once, then each time that it has stayed the same for a quarter of a second. */
export function useWindowResize() {
  const store = useStore()
  const report = () => store.dispatch('client-device/resize', { windowWidth: innerWidth, windowHeight: innerHeight })
  const updateDimensions = useWindowEvent('resize', report, { delay: 250 })
  onMounted(report)
  return { updateDimensions }
}
