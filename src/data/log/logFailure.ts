import { failureText } from '@/core/failureText'
import { logToElk } from './logToElk'

/** Reports a failed store action. The error to reject with, if the action does, says what the failure says. */
export function logFailure(failure: unknown, prefix: string, tags?: string[], body?: object) {
  const text = failureText(failure)
  logToElk({ type: 'error', tags, message: prefix + text, body })
  return new Error(text, { cause: failure })
}
