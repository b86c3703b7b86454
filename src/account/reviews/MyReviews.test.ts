/*
 * Runs the customer's reviews page against the sample storefront, from the list of purchases
 * through the dialog to the written review. `openReviews` signs a customer in, adds purchases and
 * returns helpers that look at the whole document. The tests then make chosen requests fail, get
 * lost or take longer, and check what the customer sees and which entries are listed. A last table
 * checks the limits for photos without opening any page.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { DOMWrapper, flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { buildConfig } from '@/core/config'
import { getProducts } from '../../../sample/assortment/products'
import MyReviews from './MyReviews.vue'
import { photoProblem } from './readPhoto'

const create = '/api/ext/bx-review/create'
const lists = '/api/ext/bx-review/review-statuses'

/**
 * Mounts the page for a customer who has bought `count` different products, each in the single
 * size 44.
 */
async function openReviews(count: number) {
  const { store, storefront, mount } = await openApp({ path: '/shops' })
  const { token, customer } = await storefront.signIn()
  const things = getProducts()
    .slice(0, count)
    .map(({ record: { id, name } }) => ({
      code: String(id),
      name,
      size: '44',
      price: 5000,
      productId: id,
    }))
  await storefront.addPurchase(customer.id, ...things)
  await store.dispatch('user/setUserTokenWithoutSubscription', token)
  await store.dispatch('user/me')
  // The page reads `state.reviews` as soon as it is set up, so the module has to be there before
  // the mount.
  await store.need('reviews')
  const open = () => mount(MyReviews, { global: { stubs: { MovedTo: false } } })
  const view = open()
  // Searches start at the body, not at the mounted view, so that a dialog placed elsewhere in the
  // document is found too.
  const page = new DOMWrapper(document.body)
  // Compares only the beginning of the text, because tabs carry a number: "История" finds "История
  // отзывов 1". It waits for the button, which may appear only after a load.
  const press = async (text: string) => {
    const find = () => page.findAll('button').find(button => button.text().startsWith(text))
    await expect.poll(find).toBeTruthy()
    await find()!.trigger('click')
  }
  const entries = () => page.findAll('article').length
  const tabs = () => page.findAll('[role=tab]').map(tab => tab.text())
  return {
    store,
    storefront,
    view,
    open,
    page,
    press,
    entries,
    tabs,
    notices: () => store.state.notification.notifications,
  }
}

test('a review is asked for what is missing, and written once, even if no answer comes', async () => {
  const { storefront, page, press, entries, tabs, notices } = await openReviews(2)
  await expect.poll(entries).toBe(2)
  await press('Оставить отзыв')
  await expect.poll(() => page.find('dialog[open] form').exists()).toBe(true)
  const form = page.get('dialog form')
  const messages = () => form.findAll('[data-testid=errorMessage]').map(message => message.text())

  await form.trigger('submit')
  // Ratings, text and fit are missing. The size isn't, since the only one, 44, is filled in from
  // the start; and as 44 isn't "one size", the fit is asked for.
  expect(messages()).toEqual(['Нужно проставить все оценки.', 'Поле не заполнено', 'Обязательное поле'])
  // Four letters, one fewer than the rule for the text demands.
  await form.get('textarea').setValue('Тёпл')
  expect(messages()[1]).toBe('Поле заполнено не корректно.')
  await form.get('textarea').setValue('Тёплая <b>"вещь"</b>')
  // Each criterion gets 2 stars and then 4. The later rating has to replace the earlier one, or
  // the number of ratings would no longer equal the number of criteria.
  for (const criterion of form.findAll('[role=radiogroup]')) {
    await criterion.get('input[value="2"]').setValue()
    await criterion.get('input[value="4"]').setValue()
  }
  await form.findAll('[role=option]').at(-1)!.trigger('click')
  expect(messages()).toEqual([])

  // The review is stored but its answer is lost. The form then asks the storefront whether the
  // product is reviewed already, and takes a yes as success: hence one call and no error notice.
  await storefront.addFault({ path: create, do: 'lose', times: 1 })
  await form.trigger('submit')
  await expect.poll(() => page.find('dialog').text()).toContain('После того, как наш модератор проверит отзыв')
  expect(await storefront.getCalls(create)).toHaveLength(1)
  expect(notices()).toEqual([])
  await expect.poll(tabs).toEqual(['Ожидают отзыва 1', 'История отзывов 1'])
  await press('История')
  // The markup that the customer typed has to appear as plain text.
  await expect.poll(() => page.find('.complete-review').text()).toContain('Тёплая <b>"вещь"</b>')
  expect(page.get('.complete-review').text()).toContain('Оценка 4 из 5')
})

test('a review that was begun comes back after the end of the session', async () => {
  const { store, page, press, view, open } = await openReviews(1)
  await press('Оставить отзыв')
  await expect.poll(() => page.find('dialog[open] textarea').exists()).toBe(true)
  await page.get('dialog textarea').setValue('Тёплая вещь')
  // Taken before the logout, because the same token is needed afterwards to sign in again.
  const { token } = store.state.user
  await store.dispatch('user/logout', { expiredToken: token })
  view.unmount()
  await store.dispatch('user/authorization', token)
  open()
  await press('Оставить отзыв')
  const text = () => page.find<HTMLTextAreaElement>('dialog[open] textarea')
  // The dialog may not be there at the first tries, so its existence is checked before its value
  // is read.
  await expect.poll(() => text().exists() && text().element.value).toBe('Тёплая вещь')
})

test('a refused review stays in the form, which is empty for the next thing', async () => {
  const { storefront, page, press, entries, notices, store } = await openReviews(2)
  await expect.poll(entries).toBe(2)
  await press('Оставить отзыв')
  await expect.poll(() => page.find('dialog[open] form').exists()).toBe(true)
  await page.get('textarea').setValue('Хорошая вещь')
  for (const star of page.findAll('[role=radiogroup] input[value="5"]')) await star.setValue()
  await page.findAll('[role=option]').at(-1)!.trigger('click')
  // The refusal comes with status 200 and an error in the body. Its text has to reach the
  // customer, and what they wrote has to stay.
  await storefront.addFault({ path: create, do: 'fail', status: 200, body: { result: { error: 'Без ссылок' } } })
  await page.get('dialog form').trigger('submit')
  await expect.poll(() => notices().at(-1)?.message).toBe('Без ссылок')
  expect(page.get('textarea').element.value).toBe('Хорошая вещь')

  await store.dispatch('ui/setActiveModalName', '')
  // The second entry is another product, so the refused text mustn't show up in its form.
  await page.findAll('article button')[1]!.trigger('click')
  await flushPromises()
  expect(page.get('textarea').element.value).toBe('')
})

test('"show more" that fails leaves nothing out; lists that do not load say so', async () => {
  const { storefront, page, press, entries, notices } = await openReviews(12)
  await expect.poll(entries).toBe(5)
  // The page number in the store goes up only after a successful load. So the press after this
  // failure asks for page 2 again, and the list grows from 5 to 10 and then to 12.
  await storefront.addFault({ path: lists, do: 'fail', status: 400, times: 1 })
  await press('Показать')
  await expect.poll(notices).toHaveLength(1)
  for (const count of [10, 12]) {
    await press('Показать')
    await expect.poll(entries).toBe(count)
  }
  expect(page.text()).not.toContain('Показать больше')
  const names = page.findAll('article').map(entry => entry.text())
  // Twelve different texts show that no entry was loaded twice in place of another.
  expect(new Set(names).size).toBe(12)

  await storefront.addFault({ path: lists, do: 'fail', status: 400, times: 1 })
  await press('История')
  await expect.poll(() => page.find('[role=alert]').exists()).toBe(true)
  await press('Попробовать')
  await expect.poll(() => page.text()).toContain('Вы ещё не оставляли отзывов')
})

test('no number shows before it is known', async () => {
  const app = await openApp({ path: '/shops' })
  await signInFirst(app)
  await app.store.need('reviews')
  // The delay leaves time in which the page is mounted but its numbers are still unknown.
  await app.storefront.addFault({ path: lists, do: 'delay', ms: 200 })
  const page = app.mount(MyReviews)
  let first = ''
  // Keeps the first text with a digit in it, so a 0 shown too early would be caught even if the
  // right number followed.
  await expect.poll(() => (first = page.get('[role=tab]').text())).toMatch(/\d/)
  expect(first).not.toBe('Ожидают отзыва 0')
})

// The limit itself, 10 × 1024 × 1024 = 10,485,760 bytes, is still allowed; one byte more isn't. An
// empty file counts as a wrong format, whatever its type.
test.for([
  ['image/png', 10_485_760, ''],
  ['image/jpeg', 10_485_761, 'Файл слишком большой. Попробуйте прикрепить файл размером меньше 10 мб.'],
  ['image/gif', 100, 'Не тот формат'],
  ['image/png', 0, 'Не тот формат'],
] as const)('a photo of the type %s with %d bytes', ([type, size, problem]) => {
  expect(photoProblem({ type, size } as File, buildConfig.images)).toBe(problem)
})
