import { getStore } from '@/core/application'
import { useStore } from '@/data/store'

/** Milliseconds between closing one modal and opening the sign-in modal. */
export const modalReopenDelay = 300

/** Opens and closes modals by name. One is open at a time: opening another closes it. */
export function useModal() {
  const store = useStore()
  return {
    openModal(name: string) {
      void store.dispatch('ui/setActiveModalName', name)
      if (import.meta.env.MODE === 'development') warnOfMissing(name)
    },
    closeModal: () => void store.dispatch('ui/setActiveModalName', ''),
  }
}

/** Nobody draws a modal of a mistyped name, and the page would only grow dark. */
function warnOfMissing(name: string) {
  setTimeout(() => {
    const isMissing = getStore().state.ui.activeModalName === name && !document.querySelector('dialog[open]')
    if (isMissing) console.warn(`No modal is named "${name}"`)
  }, 5000)
}
