import { getApplication } from '@/core/application'
import { onePageAtATime } from '@/core/onePageAtATime'
import { type Call, getCallUrl, timeoutMessage } from './call'
import { hasError } from './chooseMessage'

/** Milliseconds by which a rendered page may lag behind the storefront. */
const longestAge = 10_000
/** Characters that all answers may take together. */
const maxSize = 16 * 2 ** 20

/** As JSON, by their calls, the oldest first. The time is that of `performance.now()`, which nobody can set back. */
const answers = new Map<string, { text: string; timestamp: number }>()
const pending = new Map<string, Promise<unknown>>()
let size = 0

/**
 * The server renders the same pages again and again: they share the search index's answers, which are the same for all
 * customers of a city.
 */
export async function shareAnswer<T>(call: Call, maxAge: number, ask: () => Promise<T>): Promise<T> {
  const key = JSON.stringify([call.method, getCallUrl(call), call.headers, call.body])
  // Another page is asking the same: its answer will do. If it gets none, this page asks for itself.
  if (pending.has(key)) {
    await pending.get(key)!.catch(() => {})
    await onePageAtATime()
  }
  const cached = answers.get(key)
  if (cached && performance.now() - cached.timestamp < Math.min(maxAge, longestAge)) return JSON.parse(cached.text)

  const asked = ask()
  pending.set(key, asked)
  try {
    const answer = await asked
    if (!hasError({ result: answer })) keep(key, JSON.stringify(answer))
    return answer
  } finally {
    pending.delete(key)
  }
}

function keep(key: string, text: string) {
  remove(key)
  answers.set(key, { text, timestamp: performance.now() })
  size += key.length + text.length
  for (const [oldest, { timestamp }] of answers) {
    if (size <= maxSize && performance.now() - timestamp < longestAge) break
    remove(oldest)
  }
}

function remove(key: string) {
  const answer = answers.get(key)
  if (!answer) return
  answers.delete(key)
  size -= key.length + answer.text.length
}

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
