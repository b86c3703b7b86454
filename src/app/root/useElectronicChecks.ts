import { onMounted, watch } from 'vue'
import { useRoute } from 'vue-router'
import { useStore } from '@/data/store'
import { loginModalName } from '@/ui/loginModalName'

/** Sign-up and profile offer receipts by e-mail where the shop can send them: it is asked when the first of them opens. */
export function useElectronicChecks() {
  const store = useStore()
  const route = useRoute()
  const isProfileOrSignUp = ({ name, meta }: typeof route) =>
    name === 'my-account' || (meta.rootComponent === 'myAccount' && !meta.requiresAuth)
  const isOffered = () => isProfileOrSignUp(route) || store.state.ui.activeModalName === loginModalName
  function ask() {
    if (!isOffered() || store.state.user.isElectronicChecksActive) return
    store.dispatch('user/getElectronicChecksActivationStatus').catch(() => {})
  }
  onMounted(() => watch(isOffered, ask, { immediate: true }))
}
