import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { loginModalName } from '@/data/modules/user/loginModalName'
import { useStore } from '@/data/store'
import { useDevice } from '../useDevice'
import { useModal } from '../useModal'
import { usePage } from '../usePage'

/** Where the account icon leads. A guest who is about to buy signs in without leaving the page. */
export function useAccountButton() {
  const { state, getters } = useStore()
  const router = useRouter()
  const route = useRoute()
  const { isProduct, isCart } = usePage()
  const { isMobile } = useDevice()
  const { openModal } = useModal()

  const currentUser = computed(() => state.user.current)
  const cartIsEmpty = computed(() => getters['basket/cartIsEmpty'])
  const isCartOrProductPage = computed(() => isProduct.value || (isCart.value && !cartIsEmpty.value))

  function clickAccountButton() {
    // Where the storefront hasn't told who has this token, the account's page asks once more.
    const isCustomer = !!state.user.token
    if (!isCustomer && isCartOrProductPage.value) return openModal(loginModalName)
    const accountPage = isMobile.value ? '/customer' : '/customer/account'
    const target = isCustomer ? accountPage : '/customer/account/login'
    if (route.path !== target) router.push(target)
  }

  return { currentUser, cartIsEmpty, isCartOrProductPage, clickAccountButton }
}
