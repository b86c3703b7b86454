import { watch } from 'vue'
import { useStore } from '@/data/store'

/**
 * Gives the function that asks for a text of the editors. A closed dialog keeps what it holds, also when that is nothing:
 * a text that was lost on the way is asked for again when a dialog opens.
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
