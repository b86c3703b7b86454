import { isServer } from '@/core/application'
import type { ApiError } from '../../clients/client'
import { logFailure } from '../../log/logFailure'
import type { Store } from '../../store'

/** Reports a failed action of the module "reviews", and gives the error to reject with. */
export function logReviewError({ user }: Store['state'], failure: unknown, prefix: string, tag: string, data?: object) {
  return logFailure(failure, `${prefix} :: `, ['review', tag], {
    code: (failure as Partial<ApiError> | null)?.code ?? '',
    user: user.current?.id ?? null,
    isClient: !isServer,
    href: isServer ? null : location.origin + location.pathname,
    ...data,
  })
}
