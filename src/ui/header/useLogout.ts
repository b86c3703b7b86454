import { ref } from 'vue'
import { useRouter } from 'vue-router'
import { $bus } from '@/core/application'
import { forgetCustomer } from '@/data/modules/user/forgetCustomer'
import { notify } from '@/data/notify'
import { forgetSisterShop } from '@/data/sisterShopVisit'
import { useStore } from '@/data/store'

/** Signs the customer out: here, or on all devices after a question. */
export function useLogout() {
  const store = useStore()
  const router = useRouter()
  const isShowLogoutAllModal = ref(false)
  /** The sign-out on all devices is running. */
  const isLoader = ref(false)

  async function logout() {
    if (store.state.user.isLogoutProcess) return
    // Before the rest, which may take a while. The page itself still knows the token, and tells the server.
    store.commit('user/UPD_LOGOUT_STATUS_PROCESS', true)
    void forgetCustomer()
    // Who wants to leave is signed out, also if the home page can't come.
    if (router.currentRoute.value.path !== '/') await router.push('/').catch(console.error)
    store.commit('user/UPD_LOGOUT_STATUS_PROCESS', false)
    $bus.$emit('user-before-logout')
  }

  async function logoutAll(callback?: () => void) {
    isLoader.value = true
    try {
      await store.dispatch('user/logoutAllDevices')
      await logout()
      notify(
        'success',
        'Выполнен выход со всех устройств',
        'Выход со всех устройств :: Успешный выход со всех устройств',
      )
    } catch {
      const message = 'Ошибка при попытке выйти со всех устройств'
      notify('error', message, `Выход со всех устройств :: ${message}`)
    } finally {
      isLoader.value = false
      callback?.()
    }
  }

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
