import { useStore } from '@/data/store'

/** Whether this is the phone app, and which. These are plain values: they never change. */
export function useMobileApp() {
  const { isIosApp, isAndroidApp, isMobileApp } = useStore().state.config
  return { isIosApp, isAndroidApp, isMobileApp }
}
