import { ref } from 'vue'
import { failureText } from '@/core/failureText'
import { isRefusal } from '@/data/clients/isAnswerLost'
import type { LoyaltyJoin } from '@/data/modules/user/user.profile'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'

/** Makes the customer a member, once. */
export function useLoyaltyJoin() {
  const { state, dispatch } = useStore()
  /** The storefront has said yes, and the customer's record doesn't show it yet. */
  const isJoined = ref(false)
  const isMember = () => state.user.current?.loyalty_program?.status === 1

  async function join(payload: LoyaltyJoin) {
    try {
      await dispatch('user/subscribeLoyaltyProgram', payload)
      isJoined.value = true
    } catch (failure) {
      // Without an answer it may have happened: the customer's record tells.
      if (!isRefusal(failure)) await dispatch('user/me', { refresh: true }).catch(() => {})
      if (isMember()) return
      const context = 'ЛК :: Программа лояльности :: Ошибка при попытке стать участником программы лояльности'
      return void notify('error', failureText(failure), context)
    }
    // It reports its failures itself, and the page offers to try again.
    await dispatch('user/me', { refresh: true }).catch(() => {})
  }
  return { isJoined, join }
}
