import { notify } from '@/data/notify'
import { copyText } from './copyText'

export function useCopyPromocode() {
  const successCopyNotify = (code: string) =>
    notify('success', `Ваш промокод ${code} скопирован. Примените его в чекауте`, 'Копирование промокода')

  return { copyPromocode: copyText, successCopyNotify }
}
