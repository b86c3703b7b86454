import { notify } from '@/data/notify'
import { copyText } from './copyText'

const context = 'Копирование промокода'

export function useCopyPromocode() {
  /** Gives whether it worked. If the device refuses, the customer can write the code down. */
  async function copyPromocode(code: string): Promise<boolean> {
    const isCopied = await copyText(code)
    if (!isCopied) notify('error', `Не удалось скопировать промокод ${code}`, `${context} :: Ошибка`)
    return isCopied
  }
  const successCopyNotify = (code: string) =>
    notify('success', `Ваш промокод ${code} скопирован. Примените его в чекауте`, context)

  return { copyPromocode, successCopyNotify }
}
