import { ref } from 'vue'
import { adjustTrackEvent, sendGtmEvent, trackRrocketEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { i18n } from '@/core/i18n'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import type { useForm } from '@/ui/kit/useForm'
import { useModal } from '@/ui/useModal'
import { usePage } from '@/ui/usePage'
import { loyaltyRequest, type RegistrationValues, registrationRequest } from './registrationRequest'

interface Registration {
  /** The proof that the phone number was confirmed. */
  token: () => string
  isShowUserCommunication: () => boolean
  /** Has the customer confirm the number again. */
  confirmAgain: () => void
}

/** Sends the form: creates the account, which signs the customer in, and joins the loyalty programme. */
export function useRegistration(
  { values, onSubmit }: Pick<ReturnType<typeof useForm<RegistrationValues>>, 'values' | 'onSubmit'>,
  { token, isShowUserCommunication, confirmAgain }: Registration,
) {
  const { dispatch } = useStore()
  const { openModal, closeModal } = useModal()
  const { isCart } = usePage()
  let isDoubtful = false
  /** A proof with which the storefront has refused. It may have lapsed: only the storefront's text tells why. */
  const refusedToken = ref('')

  async function registrationUser() {
    $bus.$emit('notification-progress-start', 'Регистрация в процессе ...')
    try {
      await dispatch('user/registrationUser', registrationRequest(values, token(), isShowUserCommunication()))
    } catch (failure) {
      tellFailure(failure)
      return
    } finally {
      $bus.$emit('notification-progress-stop')
    }
    // In the cart, a notice is enough: no dialog may hold up the order.
    const isOrdering = isCart.value
    if (isOrdering) closeModal()
    const { name, surname: lastname, email } = values
    trackRrocketEvent({ event: 'register', content: { email: email.toLowerCase(), name, lastname } })
    await subscribeUserToLoyalty()
    sendGtmEvent({ event: 'registration' })
    adjustTrackEvent('registration')
    if (!isOrdering) openModal('profile-success-save')
    notify(
      'success',
      i18n.t('You are logged in!'),
      'Форма регистрации :: Успешная регистрация и авторизация пользователя',
    )
  }

  function tellFailure(failure: unknown) {
    const message = failureText(failure)
    sendGtmEvent({ event: 'registrationError', label: `Войти / ${message}` })
    notify('error', message, 'Форма регистрации :: Ошибка регистрации')
    const wasDoubtful = isDoubtful
    isDoubtful = !isRefusal(failure)
    if (isDoubtful) return
    refusedToken.value = token()
    // Without an answer, the account may exist. If the next attempt is refused, the customer confirms the number again:
    // the storefront then says that it has an account, and the customer goes on to the sign-in.
    if (wasDoubtful) confirmAgain()
  }

  async function subscribeUserToLoyalty() {
    const join = loyaltyRequest(values)
    if (!join) return
    try {
      await dispatch('user/subscribeLoyaltyProgram', join)
      await dispatch('user/me', { refresh: true })
    } catch (failure) {
      const context = 'Форма регистрации :: Ошибка подписки пользователя на программу лояльности'
      notify('error', failureText(failure), context)
    }
  }

  const submit = onSubmit(registrationUser, () =>
    notify('error', i18n.t('Please fix the validation errors'), 'Форма регистрации :: Ошибка валидации формы'),
  )
  return { refusedToken, submit }
}
