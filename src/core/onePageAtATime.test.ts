import { expect, test } from 'vitest'
import { onePageAtATime } from './onePageAtATime'

test('others get through between any two pages, and what is begun comes first', async () => {
  const done: string[] = []
  const work = async (name: string, isBegun: boolean) => {
    await onePageAtATime({ isBegun })
    done.push(name)
    // A call comes in, and takes a turn for its answer.
    setImmediate(() => setImmediate(() => done.push('call')))
  }
  await Promise.all([work('first', false), work('second', false), work('begun', true)])
  expect(done).toEqual(['begun', 'call', 'first', 'call', 'second'])
})
