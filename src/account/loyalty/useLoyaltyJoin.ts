import { ref } from 'vue'
import { failureText } from '@/core/failureText'
import type { LoyaltyJoin } from '@/data/modules/user/user.profile'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'

/** Makes the customer a member. `loadCustomer` loads their record again, and never fails. */
export function useLoyaltyJoin(loadCustomer: () => Promise<void>) {
  const { state, dispatch } = useStore()
  /** The storefront has accepted the customer, but the record may not show it yet. */
  const isJoined = ref(false)
  const isMember = () => state.user.current?.loyalty_program?.status === 1

  async function join(payload: LoyaltyJoin) {
    try {
      await dispatch('user/subscribeLoyaltyProgram', payload)
      isJoined.value = true
    } catch (failure) {
      // It may have worked without an answer, or in another tab: then the customer's record shows it.
      await loadCustomer()
      if (isMember()) return
      const context = 'ЛК :: Программа лояльности :: Ошибка при попытке стать участником программы лояльности'
      return void notify('error', failureText(failure), context)
    }
    await loadCustomer()
  }
  return { isJoined, join }
}
