/*
 * Mirrors the `barcode-visibility` event of the bus in a ref that starts as false; one handler
 * goes to both `$on` and `$off`, so unmounting can name the listener to remove.
 */
import { onBeforeUnmount, onMounted, ref } from 'vue'
import { $bus } from '@/core/application'

/** Whether the phone's barcode scanner covers the page. */
export function useBarcodeVisibility() {
  const barcodeVisibility = ref(false)
  const setBarcodeVisibility = (isVisible: boolean) => {
    barcodeVisibility.value = isVisible
  }
  onMounted(() => $bus.$on('barcode-visibility', setBarcodeVisibility))
  onBeforeUnmount(() => $bus.$off('barcode-visibility', setBarcodeVisibility))
  return { barcodeVisibility }
}
