import { computed, ref, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { sendGtmEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { codePurposes } from '@/data/modules/user/codePurposes'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { isEmail } from '@/ui/kit/formRules'
import { useBusy } from '@/ui/useBusy'
import { useConfirmationCode } from '../useConfirmationCode'
import { toTelephone } from './toTelephone'

const reminder = 'Напомнить пароль'
const errorContext = 'Форма авторизации :: Восстановление пароля :: Ошибка валидации формы восстановления пароля'

/**
 * Leads from a forgotten password to a new one. The step that asks for a phone number or an e-mail has its own address,
 * but not in a dialog.
 */
export function usePasswordReset(values: { login: string; password: string }, isModal: () => boolean) {
  const { dispatch } = useStore()
  const route = useRoute()
  const router = useRouter()
  const { tokenForConfirmationCode, isSending, isWaiting, timeLeft, generateConfirmationCode } = useConfirmationCode()

  const isResetPasswordModal = ref(false)
  /** Whether a code or a letter was sent, and to whom. */
  const sent = ref<{ kind: 'code' | 'letter'; to: string }>()
  const isResetPasswordForm = computed(() => route.name === 'reset-password' || isResetPasswordModal.value)
  const step = computed(() => {
    if (sent.value?.kind === 'letter') return 'letter'
    if (isResetPasswordForm.value) return 'forgotten'
    return sent.value ? 'code' : 'signIn'
  })

  async function showResetForm(isShown: boolean) {
    if (isModal()) isResetPasswordModal.value = isShown
    else if (isShown !== isResetPasswordForm.value) {
      await router.push({ path: `/customer/account/${isShown ? 'reset-password' : 'login'}`, query: route.query })
    }
  }

  /** If a phone number is typed already, sends a code. Else asks for a number or an e-mail first. */
  async function start() {
    if (isSending.value || isWaiting.value) return
    const phone = toTelephone(values.login)
    if (phone) {
      values.login = phone
      if (await sendCode('push')) await showResetForm(false)
    } else if (!isResetPasswordForm.value) {
      values.login = values.login.replace(/[+\s()-]/g, '')
      await showResetForm(true)
    } else if (values.login && isEmail(values.login.trim())) await sendLetter()
    else notify('error', 'Введите корректные данные', errorContext)
  }

  /** Gives true if a code was sent. */
  async function sendCode(confirmCodeType: 'push' | 'sms') {
    const phone = toTelephone(values.login)
    $bus.$emit('notification-progress-start', 'Обработка запроса')
    try {
      const mGateTypeId = codePurposes.passwordReset
      await generateConfirmationCode({ mGateTypeId, phone, from: 'resetPassword', confirmCodeType })
      sent.value = { kind: 'code', to: phone }
      sendGtmEvent({ event: 'loginAction', label: reminder, action: 'Login' })
      return true
    } catch (failure) {
      sendGtmEvent({ event: 'resetPasswordError', label: `${reminder} / ${failureText(failure)}` })
      return false
    } finally {
      $bus.$emit('notification-progress-stop')
    }
  }

  const { isBusy: isSendingLetter, run: sendLetter } = useBusy(async () => {
    const email = values.login.trim()
    $bus.$emit('notification-progress-start', 'Обработка запроса')
    try {
      const isSent = await dispatch('user/resetPassword', { email })
      // If the customer has gone back to the sign-in meanwhile, the message no longer fits.
      if (isSent && isResetPasswordForm.value) sent.value = { kind: 'letter', to: email }
    } catch (failure) {
      const message = failureText(failure) || 'Произошла ошибка при отправке письма для переустановки пароля'
      notify('error', message, 'Форма авторизации :: Ошибка при восстановлении пароля по email')
    } finally {
      $bus.$emit('notification-progress-stop')
    }
  })

  /**
   * Sets the new password and signs in. If the phone number has no account, gives the token that proves it for a
   * registration.
   */
  async function setPassword(confirmCode: string, signIn: () => Promise<void>) {
    const request = {
      phone: toTelephone(values.login).slice(1),
      confirmCode,
      newPassword: values.password,
      secureToken: tokenForConfirmationCode.value,
    }
    try {
      const answer = await dispatch('user/resetPhonePassword', request)
      if (typeof answer === 'string') return answer
    } catch (failure) {
      if (isRefusal(failure)) throw failure
      // Without an answer, the password may have been set. If the sign-in works, no other code is needed.
      return signIn().catch(() => {
        throw failure
      })
    }
    sent.value = undefined // the code is used up, even if the sign-in fails
    await signIn()
  }

  // After a letter was sent, "back" leads to the form again.
  watch(
    () => route.name,
    () => {
      if (sent.value?.kind === 'letter') sent.value = undefined
    },
  )
  // If the phone number changes, the code no longer counts.
  watch(
    () => values.login,
    login => {
      if (!sent.value || sent.value.kind === 'letter' || toTelephone(login) === sent.value.to) return
      sent.value = undefined
      values.login = login.replace(/[+\s()-]/g, '')
      showResetForm(true)
    },
  )

  return { step, sent, isSending, isSendingLetter, isWaiting, timeLeft, start, sendCode, setPassword }
}
