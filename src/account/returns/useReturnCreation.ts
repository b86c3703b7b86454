import { onBeforeUnmount, ref } from 'vue'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { notify } from '@/data/notify'
import type { ReturnPhotos } from '@/data/records/return'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'
import { renewChoices } from './renewChoices'
import { returnPayload, returnPhotos } from './returnPayload'

const place = 'ЛК :: Возврат товаров :: Создание возврата'

/** Sends the return that the customer has put together. */
export function useReturnCreation() {
  const store = useStore()
  const { state, dispatch } = store
  const isCreated = ref(false)

  /** Empties the choices for the next return, also if the customer has left before this one was created. */
  let hasLeft = false
  const clear = () => hasLeft && isCreated.value && dispatch('returns/dataClear')
  onBeforeUnmount(() => {
    hasLeft = true
    clear()
  })

  /** A return works without photos, too: the shop looks at the product itself. */
  const sendPhotos = (photos: ReturnPhotos) =>
    dispatch('returns/addPhoto', photos).catch(failure =>
      notify('error', failureText(failure), `${place} :: Ошибка при отправке фото возврата`),
    )

  const { isBusy: isCreating, run: create } = useBusy(async () => {
    $bus.$emit('notification-progress-start', 'Создание возврата')
    try {
      await Promise.all(returnPhotos(state.returns!).map(sendPhotos))
      await dispatch('returns/createReturnRequest', returnPayload(state.user.current!, state.returns!))
      isCreated.value = true
      clear()
      notify('success', 'Заявка на возврат успешно оформлена.', `${place} :: Успешное создание возврата`)
    } catch (failure) {
      // Perhaps not all of it can still be returned: then the first step shows what is left.
      const news = isRefusal(failure) ? await renewChoices(store).catch(() => '') : ''
      notify('error', news || failureText(failure), `${place} :: Ошибка при создании возврата`)
      if (news) await dispatch('returns/setStartStep', 0)
    } finally {
      $bus.$emit('notification-progress-stop')
    }
  })
  return { isCreating, isCreated, create }
}
