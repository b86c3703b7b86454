import { onBeforeUnmount, onMounted, ref } from 'vue'
import { $bus } from '@/app/application'
import { useMobileApp } from '@/ui/useMobileApp'

/** What the phone's shell tells the page: an address was opened, the barcode scanner covers the page. */
export function usePhoneShell(onAppUrlOpen: () => void) {
  const { isMobileApp } = useMobileApp()
  const barcodeVisibility = ref(false)
  const setBarcodeVisibility = (isVisible: boolean) => {
    barcodeVisibility.value = isVisible
  }

  onMounted(async () => {
    if (!isMobileApp.value) return
    $bus.$on('barcode-visibility', setBarcodeVisibility)
    const { appEvents } = await import('@/native/appEvents')
    appEvents.addListener('appUrlOpen', onAppUrlOpen)
  })
  onBeforeUnmount(() => $bus.$off('barcode-visibility', setBarcodeVisibility))
  return { barcodeVisibility }
}
