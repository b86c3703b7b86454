import { onMounted } from 'vue'
import { isServer } from '@/core/application'
import { shopTime } from '@/core/shopTime'
import { useStore } from '@/data/store'
import { isHydrating } from './isHydrating'

/**
 * The time for what a component draws. Where a server drew it, the first drawing in the browser goes by the server's
 * clock, so that both come out the same.
 */
export function useClock() {
  const { state } = useStore()
  let isServersTime = isServer || isHydrating()
  onMounted(() => {
    isServersTime = false
  })
  return () => (isServersTime ? state.renderedAt : shopTime())
}
