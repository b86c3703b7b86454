import { onBeforeUnmount, ref } from 'vue'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { ReturnPhotos } from '@/data/records/return'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'
import { returnPayload, returnPhotos } from './returnPayload'

const place = 'ЛК :: Возврат товаров :: Создание возврата'

/** Asks the storefront for the return that the wizard's choices make. */
export function useReturnCreation() {
  const { state, dispatch } = useStore()
  const isCreated = ref(false)

  /** The next return begins empty, also for who has gone back before this one was made. */
  let hasLeft = false
  const clear = () => hasLeft && isCreated.value && dispatch('returns/dataClear')
  onBeforeUnmount(() => {
    hasLeft = true
    clear()
  })

  /** The return can do without them: the shop looks at the thing itself. */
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
      notify('error', failureText(failure), `${place} :: Ошибка при создании возврата`)
    } finally {
      $bus.$emit('notification-progress-stop')
    }
  })
  return { isCreating, isCreated, create }
}
