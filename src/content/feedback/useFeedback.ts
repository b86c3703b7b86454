import { computed, onMounted, ref } from 'vue'
import { useRoute } from 'vue-router'
import { shownFailure } from '@/core/shownFailure'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'

const toStars = (rating: unknown) => {
  const stars = Number.parseInt(String(rating), 10)
  return stars >= 1 && stars <= 5 ? stars : 0
}

/** The rating in the link of a letter, and the customer's comment. Each case can have both only once. */
export function useFeedback() {
  const store = useStore()
  const { params } = useRoute()
  const caseId = String(params.caseId)

  const isReady = ref(false)
  const comment = ref('')
  const errorMessage = ref('')
  /** 0 until the storefront has a rating for the case. */
  const sentRating = ref(0)
  const rating = computed(() => sentRating.value || toStars(params.rating))

  const ask = () => store.dispatch('reviews/checkEmployeeFeedback', caseId)

  async function sendRating() {
    if (!rating.value) return
    await store.dispatch('reviews/employeeFeedbackRate', { caseId, rating: rating.value })
    sentRating.value = rating.value
  }

  async function checkIsSent() {
    const { rate, is_send_comment } = await ask()
    if (rate && is_send_comment) isReady.value = true
    else if (rate) sentRating.value = toStars(rate)
    else await sendRating()
  }
  let checked: Promise<void>
  // Only in a browser: programs that check links would send a rating, too. If this fails, it is tried again with the
  // comment.
  onMounted(() => {
    checked = checkIsSent().catch(() => {})
  })

  const { isBusy: isProcessing, run: sendComment } = useBusy(async () => {
    errorMessage.value = comment.value.trim() ? '' : 'Обязательное поле.'
    if (errorMessage.value) return
    try {
      await checked // so that a rating that is still being sent isn't sent twice
      if (!sentRating.value) await sendRating()
      await store.dispatch('reviews/employeeFeedbackComment', { caseId, comment: comment.value })
      isReady.value = true
    } catch (failure) {
      // Perhaps only the answer was lost.
      const isKept = !isRefusal(failure) && (await ask().catch(() => null))?.is_send_comment
      if (isKept) isReady.value = true
      else errorMessage.value = shownFailure(failure)
    }
  })

  return { isReady, isProcessing, comment, errorMessage, rating, sendComment }
}
