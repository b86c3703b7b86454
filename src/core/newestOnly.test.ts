/*
 * Checks that only the same question from the same owner makes an earlier answer old.
 */
import { expect, test } from 'vitest'
import { newestOnly } from './newestOnly'

test('a question asked anew makes the earlier answer old, for the same asker only', () => {
  const [page, otherPage] = [{}, {}]
  const isFirstNewest = newestOnly(page, 'listing')
  // Neither another question nor another owner touches the first count.
  newestOnly(page, 'menu')
  newestOnly(otherPage, 'listing')
  expect(isFirstNewest()).toBe(true)

  const isSecondNewest = newestOnly(page, 'listing')
  expect([isFirstNewest(), isSecondNewest()]).toEqual([false, true])
})
