import { shallowRef } from 'vue'
import type { ReviewedProduct, ReviewFormRating } from '@/data/records/review'
import { useStore } from '@/data/store'
import { useModal } from '@/ui/useModal'
import { whenOpened } from '@/ui/whenOpened'

/** The dialog for reviews, used as `<CreateReviewModal v-if="subject" v-bind="subject" />`. */
export const CreateReviewModal = whenOpened(() => import('./CreateReviewModal.vue'), 'create-review')

/** Opens the dialog for a product. By then, the store has to have the review form. */
export function useReviewModal() {
  const { state } = useStore()
  const { openModal } = useModal()
  const subject = shallowRef<{ product: ReviewedProduct; reviewForm: ReviewFormRating } | null>(null)

  function openReviewModal(product: ReviewedProduct, sizes: string[]) {
    subject.value = { product, reviewForm: { ...state.reviews!.reviewFormRating, sizes } }
    openModal('create-review')
  }
  return { subject, openReviewModal }
}
