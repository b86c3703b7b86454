import { computed } from 'vue'
import { useStore } from '@/data/store'

export function useMobileApp() {
  const { state } = useStore()
  const isIosApp = computed(() => state.config.isIosApp)
  const isAndroidApp = computed(() => state.config.isAndroidApp)
  const isMobileApp = computed(() => isIosApp.value || isAndroidApp.value)
  return { isIosApp, isAndroidApp, isMobileApp }
}
