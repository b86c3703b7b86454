// @vitest-environment node
import { expect, onTestFinished, test, vi } from 'vitest'
import { staleWhileRevalidate } from './storefrontFacts'

test('an answer lasts a minute, and longer while the storefront fails', async () => {
  vi.useFakeTimers({ toFake: ['Date', 'performance'] })
  onTestFinished(() => void vi.useRealTimers())
  const answers = ['first', new Error('down'), 'second']
  const failures: unknown[] = []
  async function load() {
    const answer = answers.shift()
    if (answer instanceof Error) throw answer
    return answer
  }
  const ask = staleWhileRevalidate(load, 'none', error => failures.push(error))
  const askAfter = async (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000)
    vi.setSystemTime(0) // somebody sets the clock back
    await ask() // begins to load behind the answer
    return ask()
  }

  expect(await Promise.all([ask(), ask()])).toEqual(['first', 'first'])
  expect(await askAfter(59)).toBe('first')
  expect(await askAfter(2)).toBe('first')
  expect(failures).toHaveLength(1)
  expect(await askAfter(6)).toBe('second')
})
