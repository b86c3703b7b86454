/*
 * Drives the search panel through typing, keys and clicks, and checks the questions it sends, the
 * route it opens and what it stores. `openPanel` mounts it in an opened app whose storefront
 * records calls and can be told to delay or fail them. Light searches start from a 500 ms timer,
 * so most checks poll; where nothing is expected to happen, the test waits a fixed time longer
 * than the delay it set.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import SearchPanel from './SearchPanel.vue'
import { parseHistory } from './searchHistory'

const historyKey = 'shop/user/searchQueryHistory'

/**
 * The store must say that the panel is open, since `openSearchPage` gives up when `ui.searchpanel`
 * is false. `options` and `questions` are functions so that each call reads the current DOM and
 * the calls recorded so far.
 */
async function openPanel(variant = 'empty') {
  const app = await openApp({ path: '/brands' })
  app.store.commit('homepage//HOMEPAGE_SET_VARIANT', variant)
  app.store.commit('ui/setSearchpanel', true)
  const panel = app.mount(SearchPanel)
  const input = panel.get('#search')
  const options = () => panel.findAll('[role=option]')
  const questions = async () =>
    (await app.storefront.getCalls('/elastic/search/light-search')).map(({ body }) => body as object)
  return { ...app, panel, input, options, questions, route: app.router.currentRoute }
}

// Broken JSON and an object both give an empty list. In the fourth row 7 is dropped as no string,
// and «пальто» goes because its lowercase form already stands at index 0. The last row has twelve
// letters, of which the limit keeps ten.
test.for([
  [null, []],
  ['{broken', []],
  ['{"0":"пальто"}', []],
  ['["Пальто",7,"юбка","пальто"]', ['Пальто', 'юбка']],
  [JSON.stringify([...'абвгдежзиклм']), [...'абвгдежзик']],
] as const)('a stored history %s gives %j', ([stored, texts]) => {
  expect(parseHistory(stored)).toEqual(texts)
})

test('each text is searched once, and a chosen suggestion opens its results', async () => {
  const { input, options, questions, route, store, panel } = await openPanel('female')
  // All four values are set well within 500 ms. The first timer to fire already reads «платье»;
  // later ones find text and category unchanged and return, so one question is sent.
  for (const text of ['п', 'пл', 'плат', 'платье']) await input.setValue(text)
  await expect.poll(() => options().length).toBeGreaterThan(2)
  expect(await questions()).toEqual([{ size: 4, searchText: 'платье' }])

  const second = options()[1]!.text()
  // The first press selects index 0 and the second index 1, hence the comparison with
  // `options()[1]`.
  await input.trigger('keydown', { key: 'ArrowDown' })
  await input.trigger('keydown', { key: 'ArrowDown' })
  expect(panel.get('[aria-selected=true]').text()).toBe(second)
  await input.trigger('keydown', { key: 'Enter' })
  await expect.poll(() => route.value.name).toBe('search')
  expect(route.value.query).toEqual({ sex: '2217', q: second })
  expect(store.state.ui.searchpanel).toBe(false)
  panel.unmount()
  // Only the text that was opened is stored, none of the beginnings typed on the way.
  expect(localStorage.getItem(historyKey)).toBe(JSON.stringify([second]))
})

test('a short text is refused; a category narrows the search, an article has no audience', async () => {
  const { input, panel, route, questions } = await openPanel('female')
  await input.setValue('па')
  await input.trigger('keydown', { key: 'Enter' })
  expect(panel.get('[role=alert]').text()).toContain('минимум 3 символа')

  // A timer left over from «па» would read this newer text when it fires, so «па» itself is never
  // asked for.
  await input.setValue('200140112')
  const category = () => panel.findAll('button').find(button => button.text().includes('Платья'))
  await expect.poll(category).toBeTruthy()
  await category()!.trigger('click')
  await expect.poll(questions).toHaveLength(2)
  // Nine digits count as an article, so one product is asked for instead of four. By the same
  // digits `getSex` returns undefined, and the query below has no `sex` although the variant is
  // female.
  expect((await questions())[1]).toEqual({ size: 1, searchText: '200140112', categoryId: '110' })
  await panel.get('[data-testid=doSearchButton]').trigger('click')
  await expect.poll(() => route.value.query).toEqual({ q: '200140112', cat: '110' })
})

test('a search doesn’t wait long to learn whom it is for', async () => {
  const { input, route, storefront } = await openPanel('female')
  // The delay is longer than the 10 seconds allowed below, so the page can only open in time if
  // the search goes on without the attribute list, and thus without `sex`.
  await storefront.addFault({ path: '/elastic/attribute/load-attribute-list', do: 'delay', ms: 15_000 })
  await input.setValue('платье')
  await input.trigger('keydown', { key: 'Enter' })
  await expect.poll(() => route.value.query, { timeout: 10_000 }).toEqual({ q: 'платье' })
})

test('a search that was cancelled opens nothing', async () => {
  const { input, route, store, storefront } = await openPanel('female')
  await storefront.addFault({ path: '/elastic/attribute/load-attribute-list', do: 'delay', ms: 300 })
  await input.setValue('платье')
  await input.trigger('keydown', { key: 'Enter' })
  // The panel closes while the attribute list is still awaited; `openSearchPage` looks at the flag
  // after that wait and returns false. The 600 ms outlast the 300 ms delay, so a late navigation
  // would show.
  store.commit('ui/setSearchpanel', false)
  await new Promise(done => setTimeout(done, 600))
  expect(route.value.path).toBe('/brands')
})

test('an answer that comes after its text was erased shows nothing; the text can be pasted again', async () => {
  const { input, options, storefront, questions, panel } = await openPanel()
  await storefront.addFault({ path: '/elastic/search/light-search', do: 'delay', ms: 300, times: 1 })
  await input.setValue('платье')
  // The question has to be on its way before the text is erased; otherwise the timer would find an
  // empty text and ask nothing.
  await expect.poll(questions).toHaveLength(1)
  await input.setValue('')
  await new Promise(done => setTimeout(done, 500))
  expect(options()).toEqual([])
  expect(panel.findAll('article')).toEqual([])

  await input.setValue('платье')
  await expect.poll(questions).toHaveLength(2)
  // Erasing also clears the remembered text. Without that, the same word would count as already
  // searched and the suggestions would stay empty.
  await input.setValue('')
  await input.setValue('платье')
  await expect.poll(() => options().length).toBeGreaterThan(0)
})

test('a category in which a later text finds nothing is forgotten', async () => {
  const { input, panel, questions } = await openPanel()
  await input.setValue('платье')
  const category = () => panel.findAll('button').find(button => button.text().includes('Платья'))
  await expect.poll(category).toBeTruthy()
  await category()!.trigger('click')
  await expect.poll(() => category()!.attributes('aria-pressed')).toBe('true')
  await expect.poll(questions).toHaveLength(2)

  await input.setValue('пальто')
  await expect.poll(() => panel.get('article').text()).toContain('Пальто')
  expect(panel.get('[aria-pressed=true]').text()).toBe('Поиск по всем категориям')
  // The first two questions belong to «платье», without and with the category. «пальто» is asked
  // for in category 110, finds no products, and `searchNow` clears the category and asks again.
  expect((await questions()).slice(2)).toEqual([
    { size: 4, searchText: 'пальто', categoryId: '110' },
    { size: 4, searchText: 'пальто' },
  ])
})

test('a search that failed says so, and can be tried again; meanwhile a line moves', async () => {
  const { input, panel, storefront } = await openPanel()
  const path = '/elastic/search/light-search'
  // With no `times`, the fault holds until `reset`, so the panel can't recover before the button
  // is pressed.
  await storefront.addFault({ path, do: 'fail' })
  await input.setValue('платье')
  const failure = () => panel.find('[data-testid=loadFailure]')
  await expect.poll(() => failure().exists(), { timeout: 10_000 }).toBe(true)
  expect(panel.find('[role=progressbar]').exists()).toBe(false)

  await storefront.reset()
  // The delay keeps the second attempt unanswered long enough for the progress bar to be seen. The
  // same text can be sent again because a failure clears the remembered one.
  await storefront.addFault({ path, do: 'delay', ms: 300 })
  await failure().get('button').trigger('click')
  expect(panel.find('[role=progressbar]').exists()).toBe(true)
  await expect.poll(() => panel.findAll('article').length, { timeout: 10_000 }).toBe(4)
  expect(failure().exists()).toBe(false)
})
