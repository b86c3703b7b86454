import { ref } from 'vue'
import { $bus } from '@/core/application'
import { notify } from '@/data/notify'
import { forgetSisterShop } from '@/data/sisterShopVisit'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'

/** Signs the customer out: here, or on all devices after a question. */
export function useLogout() {
  const { dispatch } = useStore()
  const isShowLogoutAllModal = ref(false)

  /** The home page opens by itself. */
  const logout = () => $bus.$emit('user-before-logout')

  /** `isLoader`: the sign-out on all devices is running. */
  const { isBusy: isLoader, run: logoutAll } = useBusy(async (callback?: () => void) => {
    try {
      await dispatch('user/logoutAllDevices')
      logout()
      notify(
        'success',
        'Выполнен выход со всех устройств',
        'Выход со всех устройств :: Успешный выход со всех устройств',
      )
    } catch {
      const message = 'Ошибка при попытке выйти со всех устройств'
      notify('error', message, `Выход со всех устройств :: ${message}`)
    } finally {
      callback?.()
    }
  })

  return {
    isShowLogoutAllModal,
    isLoader,
    logout,
    logoutAll,
    cleanReferrer: forgetSisterShop,
    showLogoutAllModal: () => {
      isShowLogoutAllModal.value = true
    },
    hideLogoutAllModal: () => {
      isShowLogoutAllModal.value = false
    },
  }
}
