import { isServer } from '@/core/application'
import type { ApiError } from '../../clients/client'
import { logFailure } from '../../log/logFailure'
import type { Store } from '../../store'

/**
 * Reports a failed action of the module "returns", and gives the error to reject with. Neither photos nor answers go
 * along: these may repeat the customer's bank data.
 */
export function logReturnError({ user }: Store['state'], failure: unknown, prefix: string, tag: string, data?: object) {
  return logFailure(failure, `${prefix} :: `, ['returns', tag], {
    code: (failure as Partial<ApiError> | null)?.code ?? 'no-response-status',
    user: user.current?.id ?? null,
    isClient: !isServer,
    href: isServer ? null : location.origin + location.pathname,
    ...data,
  })
}
