import { useDebounceFn, useEventListener } from '@vueuse/core'
import { onMounted } from 'vue'
import { type Store, useStore } from '@/data/store'

export const reportWindowSize = ({ dispatch }: Store) =>
  dispatch('client-device/resize', { windowWidth: innerWidth, windowHeight: innerHeight })

/** Tells the store the size of the window, once it has stayed the same for a quarter of a second. */
export function useWindowResize() {
  const store = useStore()
  const updateDimensions = useDebounceFn(() => reportWindowSize(store), 250)
  useEventListener('resize', updateDimensions)
  onMounted(updateDimensions)
}
