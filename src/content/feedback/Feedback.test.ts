/*
 * Mounts the feedback page at a link's address and compares what it posts to the storefront with
 * what the customer reads. `openFeedback` gives each test the app, the page, `sent` for the
 * recorded POST bodies and `write` for filling in and submitting the form. The rating goes out on
 * mounting, the comment on submitting, so both the order and the number of calls matter.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import Feedback from './Feedback.vue'

/**
 * Matches by its beginning: calls to `-rate` and `-comment` are found with it too.
 */
const path = '/api/ext/bx-review/employee-feedback'

async function openFeedback(address: string, options = {}) {
  const app = await openApp({ path: address, ...options })
  const page = app.mount(Feedback)
  // The question whether feedback exists isn't a POST, so it drops out here and only ratings and
  // comments count.
  const sent = async () =>
    (await app.storefront.getCalls(path)).filter(({ method }) => method === 'POST').map(({ body }) => body)
  async function write(comment: string) {
    await page.get('textarea').setValue(comment)
    await page.get('form').trigger('submit')
    await flushPromises()
  }
  return { ...app, page, sent, write }
}
const thanks = 'ваш отзыв получен'

test('the rating of the link is kept at once, the comment when it is sent', async () => {
  const { page, sent, write } = await openFeedback('/feedback/case-7/4')
  await expect.poll(sent).toEqual([{ caseId: 'case-7', rating: 4 }])
  // A blank comment stops at the required-field message and posts nothing, which is why two bodies
  // are enough at the end: the rating and the real comment.
  await write(' ')
  expect(page.text()).toContain('Обязательное поле.')
  await write('Всё решили за день')
  await expect.poll(() => page.text()).toContain(thanks)
  expect(await sent()).toHaveLength(2)
})

// The last column counts POSTs. A refused rating makes 3: the failed one, its repeat and the
// comment. A lost answer makes 2, since the page then asks whether the comment was kept instead of
// posting it again. With "abc" there are no stars, so only the comment goes out.
test.for([
  ['a rating that was refused goes along with the comment', '/feedback/1/5', `${path}-rate`, 'fail', 3],
  ['a comment whose answer was lost is there', '/feedback/1/5', `${path}-comment`, 'lose', 2],
  ['a link without a rating takes a comment', '/feedback/1/abc', '', '', 1],
] as const)('%s', async ([, address, faulty, fault, calls]) => {
  const faults = faulty ? [{ path: faulty, do: fault, times: 1 }] : []
  const { page, sent, write, storefront } = await openFeedback(address, { faults })
  // Without a rating there is only the question about earlier feedback; otherwise the rating
  // follows it.
  await expect.poll(() => storefront.getCalls(path)).toHaveLength(address.endsWith('abc') ? 1 : 2)
  await flushPromises()
  await write('Спасибо')
  await expect.poll(() => page.text()).toContain(thanks)
  expect(await sent()).toHaveLength(calls)
})
