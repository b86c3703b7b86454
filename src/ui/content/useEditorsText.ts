import { watch } from 'vue'
import { useStore } from '@/data/store'

/**
 * Gives a function that loads a text of the editors. Closed dialogs stay in the page, also empty ones: a text that was
 * lost on the way is asked for again when a dialog opens.
 */
export function useEditorsText(ask: () => Promise<unknown>) {
  const { state } = useStore()
  let isLost = false
  async function load() {
    isLost = false
    await ask().catch(() => {
      isLost = true // the store has reported it
    })
  }
  watch(
    () => state.ui.activeModalName,
    name => name && isLost && load(),
  )
  return load
}
