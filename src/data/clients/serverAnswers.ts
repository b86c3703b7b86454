import { type Call, getCallUrl } from './call'

/** Milliseconds by which a rendered page may lag behind the storefront. */
const longestLife = 10_000
/** Characters that all answers may take together. */
const room = 16 * 2 ** 20

/** As JSON, by their calls, the oldest first. */
const answers = new Map<string, { text: string; timestamp: number }>()
let size = 0

/**
 * The search index's answers to the server, which renders the same pages again and again. They are shared by all pages:
 * the index never learns who the customer is, and the city is part of each call.
 */
export const serverAnswers = {
  find<T>(call: Call, life: number): T | undefined {
    const answer = answers.get(getKey(call))
    return answer && Date.now() - answer.timestamp < Math.min(life, longestLife) ? JSON.parse(answer.text) : undefined
  },

  keep(call: Call, text: string) {
    const key = getKey(call)
    remove(key)
    answers.set(key, { text, timestamp: Date.now() })
    size += key.length + text.length
    for (const [oldest, { timestamp }] of answers) {
      if (size <= room && Date.now() - timestamp < longestLife) break
      remove(oldest)
    }
  },
}

function remove(key: string) {
  const answer = answers.get(key)
  if (!answer) return
  answers.delete(key)
  size -= key.length + answer.text.length
}

const getKey = (call: Call) => JSON.stringify([call.method, getCallUrl(call), call.headers, call.body])
