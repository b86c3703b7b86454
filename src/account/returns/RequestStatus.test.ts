/*
 * Opens the page of a finished return and checks that it speaks of a refund if the return is
 * complete, but not if it was cancelled.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import RequestStatus from './RequestStatus.vue'

test.for([
  ['canceled', false],
  ['complete', true],
] as const)('a %s return promises its money: %s', async ([status, isPromised]) => {
  const app = await openApp({ path: '/shops' })
  await signInFirst(app)
  await app.store.dispatch('returns/getOrderReturnRequests', { tab: 'history' })
  const { id, increment_id } = app.store.state.returns!.returnList.find(request => request.status === status)!
  await app.router.push(`/customer/returns/${id}`)
  const page = app.mount(RequestStatus)
  // Waits for the number of the return first; otherwise the texts could be missing merely because
  // nothing has loaded.
  await expect.poll(() => page.text()).toContain(increment_id)
  for (const promise of ['3-10 рабочих дней', 'Сумма к возврату', 'Дата ожидаемого возврата'])
    expect(page.text().includes(promise), promise).toBe(isPromised)
})
