import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'

/** A failed update is only logged: it is no reason to disturb the customer. */
export const logUpdateError = (failure: unknown, ...tags: string[]) =>
  logToElk({ type: 'error', tags, message: `Ошибка: ${failureText(failure)}` })
