import type { ApiError } from '../../clients/client'
import { logFailure } from '../../log/logFailure'
import { logOrigin } from '../../log/logOrigin'
import type { State } from '../../store'

/** Reports a failed action of the module "bonuses", and gives the error to reject with. */
export function logBonusesError(failure: unknown, prefix: string, tag: string, state: State, data?: object) {
  const { code = '' } = (failure as Partial<ApiError> | null) ?? {}
  return logFailure(failure, `${prefix} :: `, ['bonuses', tag], { code, ...logOrigin(state), ...data })
}
