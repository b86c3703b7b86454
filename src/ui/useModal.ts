import { useStore } from '@/data/store'

/** Milliseconds between closing one modal and opening the sign-in modal. */
export const modalReopenDelay = 300

/** Opens and closes modals by name. One is open at a time: opening another closes it. */
export function useModal() {
  const store = useStore()
  return {
    openModal: (name: string) => void store.dispatch('ui/setActiveModalName', name),
    closeModal: () => void store.dispatch('ui/setActiveModalName', ''),
  }
}
