import { nextTick, ref, watch } from 'vue'
import { useStore } from '@/data/store'

/** Shakes a step's title when its error appears, and each time the order is checked while the error is still there. */
export function useCheckoutErrorShake(hasError: () => boolean) {
  const { state } = useStore()
  const lineShake = ref(false)
  watch([hasError, () => !!state['vl-checkout']?.checkingErrors], async ([isWrong, isChecking]) => {
    lineShake.value = false
    if (!isWrong || isChecking) return
    await nextTick()
    lineShake.value = true
  })
  return { lineShake }
}
