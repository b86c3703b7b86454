import { computed, ref } from 'vue'
import { failureText } from '@/core/failureText'
import { isAnswerLost } from '@/data/clients/isAnswerLost'
import type { CodeRequest } from '@/data/modules/user/user.signIn'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useCountdownTimer } from '@/ui/useCountdownTimer'

const minute = 60_000

/**
 * Sends a confirmation code to a phone. `countdownStarted` and `timeLeft` tell when the next one may be sent, after a
 * minute. A refused request doesn't count; one without an answer does, since its code may be on the way.
 */
export function useConfirmationCode() {
  const { dispatch } = useStore()
  const { minutes, seconds, countdownStarted, initializeClock, stop } = useCountdownTimer()
  /** The token of the last code, which is needed to check it. */
  const tokenForConfirmationCode = ref('')
  const isSending = ref(false)
  const isUnanswered = ref(false)

  /** Throws if no code was sent; the customer has been told why. */
  async function generateConfirmationCode({ from, ...request }: CodeRequest & { from: string }) {
    initializeClock(Date.now() + minute)
    isSending.value = true
    try {
      const { token } = await dispatch('user/generateConfirmationCode', request)
      tokenForConfirmationCode.value = token
      isUnanswered.value = false
    } catch (failure) {
      isUnanswered.value = isAnswerLost(failure)
      if (!isUnanswered.value) stop()
      notify('error', failureText(failure), `Код подтверждения :: ${from}`)
      throw failure
    } finally {
      isSending.value = false
    }
  }

  return {
    tokenForConfirmationCode,
    isSending,
    countdownStarted,
    timeLeft: computed(() => (countdownStarted.value ? `(${minutes.value}:${seconds.value})` : '')),
    /** The last request got no answer, and the minute isn't over yet. */
    isWaiting: computed(() => isUnanswered.value && countdownStarted.value),
    generateConfirmationCode,
  }
}
