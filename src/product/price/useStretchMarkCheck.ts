import { computed, ref } from 'vue'
import type { StretchMarkData } from '@/data/records/content'
import { useStore } from '@/data/store'
import { getStretchMarkEndDate, isStretchMarkAllowedByInstallAge } from '@/ui/stretchMark/stretchMarkRules'

/** Whether a promotion's strip may be shown to this customer. Guests see every strip that runs. */
export function useStretchMarkCheck() {
  const { state, dispatch } = useStore()
  const isCorrectStretch = ref(true)
  const appInstallationDate = computed(() => state.user.appInstallationDate)

  async function checkOnCorrectStretchMark(stretchMark: StretchMarkData) {
    const isOpen =
      !!getStretchMarkEndDate(stretchMark) &&
      isStretchMarkAllowedByInstallAge({ stretchMark, appInstallationDate: appInstallationDate.value })
    const isAsked = isOpen && !!stretchMark.is_need_check_customer && !!state.user.token
    // Until the answer comes, the strip shows or hides as before.
    isCorrectStretch.value = isAsked
      ? await dispatch('user/checkStretchByUser', stretchMark).catch(failure => {
          console.error(failure)
          return false
        })
      : isOpen
  }
  return {
    isCorrectStretch,
    appInstallationDate,
    checkOnCorrectStretchMarkByDateEnd: getStretchMarkEndDate,
    checkOnCorrectStretchMark,
  }
}
