/*
 * Presses the link for a return's statement twice: the first download fails and has to be
 * reported, the second has to yield a PDF.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, onTestFinished, test, vi } from 'vitest'
import StatementLink from './StatementLink.vue'

test('the statement comes at a press, or the customer hears that it does not', async () => {
  // Catches the file on its way to the browser's download, so that its content can be read below.
  const save = vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:statement')
  // Restores the function even if an expectation fails.
  onTestFinished(() => save.mockRestore())
  const app = await openApp({ path: '/shops' })
  await signInFirst(app)
  const { store, storefront, mount } = app
  await store.dispatch('returns/getOrderReturnRequests', {})
  const [request] = store.state.returns!.returnList
  const link = mount(StatementLink, { props: { request: request! } })
  const path = '/api/ext/bx-user/print-formular'
  await storefront.addFault({ path, do: 'fail', times: 1 })
  await link.get('button').trigger('click')
  await expect.poll(() => JSON.stringify(store.state.notification)).toContain('Произошла ошибка при загрузке документа')
  expect(save).not.toHaveBeenCalled()

  // The loader has to be gone before the second press, or the press could fall into the first
  // attempt.
  await expect.poll(() => link.find('[data-testid=blockLoader]').exists()).toBe(false)
  await link.get('button').trigger('click')
  await expect.poll(() => save.mock.calls.length).toBe(1)
  // A PDF file begins with these four characters.
  expect(await (save.mock.calls[0]![0] as Blob).slice(0, 4).text()).toBe('%PDF')
  expect(link.html()).not.toContain(request!.rs)
})
