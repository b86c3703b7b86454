/*
 * Turns whatever a basket action caught into a log record with the cart, the customer and the
 * page, and into an `Error` that keeps the failure as its cause.
 */
import { isServer } from '@/core/application'
import { failureText } from '@/core/failureText'
import type { ApiError } from './clients/client'
import { logToElk } from './logToElk'
import type { Store } from './store'
import { readCartNumber } from './tokens'

/** Reports a failed action of the module "basket", and gives the error to reject with. */
export function logBasketError({ user }: Store['state'], failure: unknown, prefix: string, tag: string, data?: object) {
  const text = failureText(failure)
  // Anything can be thrown, even null, hence the empty object.
  const { code, resultCode } = (failure as Partial<ApiError> | null) ?? {}
  // `data` is spread last, so a key of the same name in it replaces the value given here.
  logToElk({
    type: 'error',
    tags: ['basket', tag],
    message: `${prefix} :: ${text}`,
    body: {
      code: code || resultCode || '',
      cartId: readCartNumber(),
      user: user.current?.id ?? null,
      isClient: !isServer,
      href: isServer ? null : location.origin + location.pathname,
      ...data,
    },
  })
  return new Error(text, { cause: failure })
}
