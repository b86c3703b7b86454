import { watch } from 'vue'
import { userTokenKey } from '@/data/endpoints/userKeys'
import { useStore } from '@/data/store'
import { isSessionOutdated } from '@/data/tokens'
import { useWindowEvent } from '@/ui/useWindowEvent'

/** Another tab has signed out, or somebody in: this page begins anew, for whoever is there now. */
export function useSharedSession() {
  const { state } = useStore()
  let isLeaving = false
  function follow() {
    if (isLeaving || !isSessionOutdated()) return
    isLeaving = true
    location.reload()
  }
  // Other keys change while the other tabs begin anew: a page that is still signing out would join them.
  useWindowEvent('storage', ({ key }) => key === userTokenKey && follow())
  useWindowEvent('pageshow', follow) // out of the browser's memory, it has heard of nothing
  watch(() => state.user.local_data_loaded, follow) // nor has it while it began
}
