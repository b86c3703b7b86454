import { failureText } from './failureText'
import { i18n } from './i18n'

/** A failure as customers read it. Of an answer without a text of its own, clients only know the status. */
export const shownFailure = (failure: unknown) =>
  i18n.t(failureText(failure).replace(/^Request failed with status code \d+$/, 'Request failed'))
