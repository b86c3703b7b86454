/*
 * Checks the order in which waiting pages begin, the room left for calls between them, and that
 * unwanted pages cost no pause.
 */
import { expect, test } from 'vitest'
import { onePageAtATime } from './onePageAtATime'

async function finish(pages: [name: string, address?: string][], call?: string) {
  const done: string[] = []
  const work = async ([name, address]: (typeof pages)[number]) => {
    await onePageAtATime(address)
    done.push(name)
    // A call comes in, and takes a turn for its answer.
    if (call) setImmediate(() => setImmediate(() => done.push(call)))
  }
  await Promise.all(pages.map(work))
  return done
}

// All three pages queue up during the first pause, so the begun one goes first although it was
// asked for last.
test('others get through between any two pages, and what is begun comes first', async () => {
  const done = await finish([['first', '1.1.1.1'], ['second', '1.1.1.1'], ['begun']], 'call')
  expect(done).toEqual(['begun', 'call', 'first', 'call', 'second'])
})

// Senders go round in a circle: one page each, then those with pages left queue again at the end.
// So "another" comes fifth, not behind 100 others.
test('nobody waits behind the many pages of another address', async () => {
  const greedy = Array.from({ length: 100 }, (): [string, string] => ['greedy', '6.6.6.6'])
  const done = await finish([...greedy, ['one', '1.1.1.1'], ['two', '2.2.2.2'], ['another', '2.2.2.2']])
  expect(done.slice(0, 6)).toEqual(['greedy', 'one', 'two', 'greedy', 'another', 'greedy'])
})

test('pages that nobody wants any more take no turn', async () => {
  let turns = 0
  const count = () => {
    turns++
    if (turns < 5_000) setImmediate(count)
  }
  count()
  // With a pause of ten turns each, these would take far more than 100 turns.
  const unwanted = Array.from({ length: 1_000 }, () => onePageAtATime('6.6.6.6', () => false))
  await Promise.all([...unwanted, onePageAtATime('6.6.6.6')])
  expect(turns).toBeLessThan(100)
})
