// @vitest-environment node
import { expect, inject, onTestFinished, test, vi } from 'vitest'
import { readServerConfig } from './config'
import { checkStorefront, staleWhileRevalidate } from './storefrontFacts'

// Counted from the first load, the answer "first" is fresh until 60 s, so the ask at 59 s loads
// nothing. The one at 61 s meets the error, which leaves "first" in place and allows the next load
// 5 s later, at 66 s. The ask at 67 s therefore brings "second".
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

// The cities are asked for first, and if that fails no name is looked up. Otherwise each name
// would add a line of its own.
test('a storefront that is down is named once', async () => {
  const lines: string[] = []
  await checkStorefront('http://127.0.0.1:2', readServerConfig().storefrontNames, line => lines.push(line))
  expect(lines).toEqual(['STOREFRONT_URL: found no storefront at "http://127.0.0.1:2": ECONNREFUSED'])
})

test.for([
  ['{}', []],
  ['{"homepage":"no/settings","header":"no_block"}', ['homepage', 'header']],
] as const)('of the names in %s these lead to nothing: %j', async ([STOREFRONT_NAMES, wrong]) => {
  const lines: string[] = []
  const { storefrontNames } = readServerConfig({ STOREFRONT_NAMES })
  await checkStorefront(`${inject('storefrontUrl')}/~names`, storefrontNames, line => lines.push(line))
  // The names are looked up side by side, so their complaints come in no fixed order. Sorted,
  // "no/settings" stands before "no_block", which is the order of the keys in the table.
  expect(lines.sort()).toEqual(wrong.map(key => expect.stringContaining(`(${key})`)).sort())
})
