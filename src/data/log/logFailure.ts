import { failureText } from '@/core/failureText'
import { logToElk } from './logToElk'

/** Reports a failed store action, and gives an error with the failure's text, for actions that reject. */
export function logFailure(failure: unknown, prefix: string, tags?: string[], body?: object) {
  const text = failureText(failure)
  logToElk({ type: 'error', tags, message: prefix + text, body })
  return new Error(text, { cause: failure })
}
