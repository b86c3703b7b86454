import { failureText } from '@/core/failureText'
import { logToElk } from '../../log/logToElk'

/**
 * Reports a failed action of the module "user", and gives the error to reject with. The body never holds passwords,
 * codes or tokens of the customer.
 */
export function logUserError(failure: unknown, prefix: string, tag: string, body: object | null = null) {
  const text = failureText(failure)
  // A mistyped password or code is no fault of the shop.
  const type = text.toLowerCase().includes('неправильный') ? 'warn' : 'error'
  logToElk({ type, tags: ['user', tag], message: `${prefix} :: ${text}`, body })
  return new Error(text, { cause: failure })
}
