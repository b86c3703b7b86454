import { onScopeDispose } from 'vue'
import { $bus, getApplication } from '@/core/application'
import { useStore } from '@/data/store'

/**
 * Keeps what a customer is typing or choosing if the storefront ends their session meanwhile. `read` gives it, or nothing
 * if there is nothing yet. The function that this gives returns it once, after the same customer has signed in again.
 */
export function useInterruptedWork<Work extends object>(name: string, read: () => Work | undefined) {
  const { state } = useStore()
  const application = getApplication()
  const keep = (works: Map<string, object>) => {
    const work = read()
    if (work) works.set(name, work)
  }
  $bus.$on('user-interrupted', keep)
  onScopeDispose(() => application.bus.$off('user-interrupted', keep))

  return () => {
    const { customerId, works } = application.interrupted ?? {}
    if (!customerId || customerId !== state.user.current?.id) return
    const work = works?.get(name) as Work | undefined
    works?.delete(name)
    return work
  }
}
