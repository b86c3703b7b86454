/*
 * Writes a failure to the log and wraps it in a new error, which is returned and not thrown, so
 * the caller has to throw it.
 */
import { failureText } from '@/core/failureText'
import type { ApiError } from '../../clients/client'
import { logOrigin } from '../../log/logOrigin'
import { logToElk } from '../../log/logToElk'
import { readCartNumber } from '../../storage/tokens'
import type { Store } from '../../store'

/** Reports a failed action of the module "basket", and gives the error to reject with. */
export function logBasketError(state: Store['state'], failure: unknown, prefix: string, tag: string, data?: object) {
  const text = failureText(failure)
  // Anything can be thrown, and null or undefined can't be destructured without the fallback.
  const { code, resultCode } = (failure as Partial<ApiError> | null) ?? {}
  // `data` is spread last, so its keys replace those above it, `cartId` included.
  logToElk({
    type: 'error',
    tags: ['basket', tag],
    message: `${prefix} :: ${text}`,
    body: {
      code: code || resultCode || '',
      cartId: readCartNumber(),
      ...logOrigin(state),
      ...data,
    },
  })
  // The prefix goes to the log only; `cause` keeps the original with its codes.
  return new Error(text, { cause: failure })
}
