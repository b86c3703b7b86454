import { getApplication } from '@/core/application'
import { timeoutMessage } from './defaultRequestTimeout'

/**
 * On the server: the call fails once its page no longer waits for it (see `optional`). It goes on all the same, as other
 * pages may share its answer.
 */
export function untilDeadline<Answer>(answer: Promise<Answer>): Promise<Answer> {
  const deadline = getApplication().context?.deadline
  if (!deadline) return answer
  return new Promise((resolve, reject) => {
    const end = () => reject(new Error(timeoutMessage))
    if (deadline.aborted) end()
    deadline.addEventListener('abort', end, { once: true })
    answer.then(resolve, reject)
  })
}
