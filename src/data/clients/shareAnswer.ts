import { type Call, getCallUrl } from './call'

/** Milliseconds by which a rendered page may lag behind the storefront. */
const longestLife = 10_000
/** Characters that all answers may take together. */
const room = 16 * 2 ** 20

/** As JSON, by their calls, the oldest first. */
const answers = new Map<string, { text: string; timestamp: number }>()
const underWay = new Map<string, Promise<unknown>>()
let size = 0

/**
 * The server renders the same pages again and again: they share what the search index answers. It never learns who the
 * customer is, and a call names its city.
 */
export async function shareAnswer<T>(call: Call, life: number, ask: () => Promise<T>): Promise<T> {
  const key = JSON.stringify([call.method, getCallUrl(call), call.headers, call.body])
  // The answer to another page will do. Where that gets none, this one asks for itself.
  if (underWay.has(key)) await underWay.get(key)!.catch(() => {})
  const kept = answers.get(key)
  if (kept && Date.now() - kept.timestamp < Math.min(life, longestLife)) return JSON.parse(kept.text)

  const asked = ask()
  underWay.set(key, asked)
  try {
    const answer = await asked
    if (!Object(answer).error) keep(key, JSON.stringify(answer))
    return answer
  } finally {
    underWay.delete(key)
  }
}

function keep(key: string, text: string) {
  remove(key)
  answers.set(key, { text, timestamp: Date.now() })
  size += key.length + text.length
  for (const [oldest, { timestamp }] of answers) {
    if (size <= room && Date.now() - timestamp < longestLife) break
    remove(oldest)
  }
}

function remove(key: string) {
  const answer = answers.get(key)
  if (!answer) return
  answers.delete(key)
  size -= key.length + answer.text.length
}
