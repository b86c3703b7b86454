// @vitest-environment node
import { expect, inject, onTestFinished, test, vi } from 'vitest'
import { readServerConfig } from './config'
import { checkStorefrontNames, staleWhileRevalidate } from './storefrontFacts'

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

test.for([
  ['{}', []],
  ['{"homepage":"no/settings","header":"no_block"}', ['homepage', 'header']],
] as const)('of the names in %s these lead to nothing: %j', async ([STOREFRONT_NAMES, wrong]) => {
  const lines: string[] = []
  const { storefrontNames } = readServerConfig({ STOREFRONT_NAMES })
  await checkStorefrontNames(`${inject('storefrontUrl')}/~names`, storefrontNames, line => lines.push(line))
  expect(lines.sort()).toEqual(wrong.map(key => expect.stringContaining(`(${key})`)).sort())
})
