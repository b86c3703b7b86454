import { computed, ref, shallowRef } from 'vue'
import { failureText } from '@/core/failureText'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { notify } from '@/data/notify'
import type { FitChoice, ReviewDraft, ReviewedProduct, ReviewFormRating, ReviewImage } from '@/data/records/review'
import { useStore } from '@/data/store'
import { minLength, required } from '@/ui/kit/formRules'
import { useForm } from '@/ui/kit/useForm'
import { useInterruptedWork } from '@/ui/useInterruptedWork'
import { isOneSize } from './reviewRatings'

interface ReviewSubject {
  product: ReviewedProduct
  reviewForm: ReviewFormRating
}
const context = 'Модальное окно создание отзывов :: Ошибка создания отзыва'

/** The values of a new review, and how it is sent. A field is required only if the form can show it. */
export function useReviewForm(subject: () => ReviewSubject, onCreated: () => void) {
  const { state, dispatch } = useStore()
  const criteria = computed(() => subject().reviewForm.rating.filter(({ options }) => options.length))
  const sizes = computed(() => subject().reviewForm.sizes)
  const fits = computed(() => (isOneSize(sizes.value) ? [] : subject().reviewForm.size_matching))

  const photos = shallowRef<ReviewImage[]>([])
  const isCreated = ref(false)
  const form = useForm({
    values: () => ({
      ratings: [] as ReviewDraft['ratings'],
      detail: '',
      size: sizes.value.length === 1 ? sizes.value[0]! : '',
      fitToSize: '' as FitChoice | '',
    }),
    rules: {
      ratings: [[ratings => ratings.length === criteria.value.length, 'Нужно проставить все оценки.']],
      detail: [
        [required, 'Field is not filled.'],
        [minLength(5), 'Field is filled incorrectly.'],
      ],
      size: [[size => !sizes.value.length || size, 'Выберите размер']],
      fitToSize: [[fit => !fits.value.length || fit, 'Field is required']],
    },
  })

  /** Errors show only after the customer has tried to send the review. */
  const field: typeof form.field = (...given) => ({ ...form.field(...given), onBlur() {} })

  /** Counts the openings: an answer may come when the form is already about another product. */
  let opening = 0
  function begin() {
    opening++
    photos.value = []
    form.reset()
  }
  const productId = () => subject().product.entity_id || subject().product.id || 0
  const takeUp = useInterruptedWork('review', () => ({
    values: { ...form.values },
    photos: photos.value,
    productId: productId(),
  }))
  function open() {
    begin()
    isCreated.value = false
    const begun = takeUp()
    if (begun?.productId !== productId()) return
    Object.assign(form.values, begun.values)
    photos.value = begun.photos
  }
  open() // the dialog is made at its first opening, and doesn't tell of that

  /** The product whose review got no answer: the storefront may have it. */
  let doubtful: ReviewDraft['productId'] | undefined

  async function isReviewed(productId: ReviewDraft['productId']) {
    const isIt = ({ product_id }: { product_id: number }) => product_id === productId
    // The answer replaces the store's whole list, so the question includes the other products.
    const others = state.reviews!.orderProductInfo.filter(info => !isIt(info)).map(({ product_id }) => product_id)
    await dispatch('reviews/getAvailability', { productIds: [...others, productId] })
    return state.reviews!.orderProductInfo.some(info => isIt(info) && !info.customer_can_add_review)
  }

  async function create(formData: ReviewDraft, images: ReviewImage[]) {
    const { productId } = formData
    if (doubtful === productId && (await isReviewed(productId))) return
    try {
      await dispatch('reviews/addReview', { formData, images })
    } catch (failure) {
      if (isRefusal(failure)) throw failure
      doubtful = productId
      if (!(await isReviewed(productId).catch(() => false))) throw failure
    }
  }

  const send = form.onSubmit(async values => {
    const { firstname, lastname } = state.user.current ?? {}
    const nickname = [firstname, lastname].filter(Boolean).join(' ')
    if (nickname.length < 2) return notify('error', 'Чтобы оставить отзыв, укажите в профиле своё имя', context)
    const mine = opening
    try {
      await create({ ...values, nickname, productId: productId() }, photos.value)
      if (mine === opening) isCreated.value = true
      onCreated()
    } catch (failure) {
      notify('error', failureText(failure), context)
      // Another tab may have written one.
      if (await isReviewed(productId()).catch(() => false)) onCreated()
    }
  })

  return { ...form, field, criteria, sizes, fits, photos, isCreated, open, empty: begin, send }
}
