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

/** The rating that a letter's link carries, and the comment on it. Both are kept once with the case. */
export function useFeedback() {
  const store = useStore()
  const { params } = useRoute()
  const caseId = String(params.caseId)

  const isReady = ref(false)
  const comment = ref('')
  const errorMessage = ref('')
  /** 0 until the case has one. */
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
  // Only in a browser: programs that check links would rate, too. What fails here is asked for again with the comment.
  onMounted(() => {
    checked = checkIsSent().catch(() => {})
  })

  const { isBusy: isProcessing, run: sendComment } = useBusy(async () => {
    errorMessage.value = comment.value.trim() ? '' : 'Обязательное поле.'
    if (errorMessage.value) return
    try {
      await checked // a rating that is still on its way counts once
      if (!sentRating.value) await sendRating()
      await store.dispatch('reviews/employeeFeedbackComment', { caseId, comment: comment.value })
      isReady.value = true
    } catch (failure) {
      // The answer may have been lost on the way back.
      const isKept = !isRefusal(failure) && (await ask().catch(() => null))?.is_send_comment
      if (isKept) isReady.value = true
      else errorMessage.value = shownFailure(failure)
    }
  })

  return { isReady, isProcessing, comment, errorMessage, rating, sendComment }
}
