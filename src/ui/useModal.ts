import { useStore } from '@/data/store'

/** Opens and closes modals by name. One is open at a time: opening another closes it. */
export function useModal() {
  const store = useStore()
  return {
    openModal: (name: string) => void store.dispatch('ui/setActiveModalName', name),
    closeModal: () => void store.dispatch('ui/setActiveModalName', ''),
  }
}
