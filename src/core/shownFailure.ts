import { failureText } from './failureText'
import { i18n } from './i18n'

/** Also for a failure without a text, where there is nothing better to say. */
export const unavailableText = 'Извините, сервис временно недоступен'

/** A failure as customers read it. What has no Russian letter was written for programmers. */
export function shownFailure(failure: unknown): string {
  const text = i18n.t(failureText(failure))
  return !text || /[а-яё]/i.test(text) ? text : unavailableText
}
