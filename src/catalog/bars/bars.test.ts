/*
 * Checks the rules behind the bars above a listing, first as plain functions with worked numbers,
 * then through the mounted top block. Only the last test opens the app, because whether a strip
 * shows depends on the session and on the storefront's answer.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { StretchMarkData } from '@/data/records/content'
import { getStretchMarkText } from '@/ui/stretchMark/stretchMarkRules'
import CatalogTopBlock from './CatalogTopBlock.vue'
import { fitNumberOfCards, getCardsPerRow } from './cardsPerRow'
import { getChipSpace } from './getChipSpace'
import { getSortItems, getSortLabel, searchSortCodes } from './sortItems'

test('a listing offers the orders of its codes', () => {
  const labels = (codes: string[]) => getSortItems(codes).map(({ label }) => label)
  // 'constructor' stands for a code that every plain object inherits: it must add nothing to the
  // list.
  expect(labels(['reviews', 'new', 'constructor'])).toEqual([
    'Отзывы по убыванию',
    'Новинки по убыванию',
    'Новинки по возрастанию',
  ])
  expect(getSortItems(searchSortCodes).map(({ id }) => id)).toEqual([3, 2, 6, 7])
  expect(getSortLabel({ type: 'price_rule', direction: 'desc' })).toBe('Цена по убыванию')
  expect(getSortLabel({ type: '', direction: '' })).toBe('')
})

test('the chosen number of cards holds where the screen has it', () => {
  const fit = (isMobile: boolean, isMiddle: boolean, saved: unknown) =>
    fitNumberOfCards(getCardsPerRow(isMobile, isMiddle), saved)
  // In turn: 3 fits a middle screen; a desktop has only 2 and 4, so it takes its default 4; mobile
  // wins over middle and falls back to 2; 1 fits mobile.
  expect([fit(false, true, 3), fit(false, false, 3), fit(true, true, 3), fit(true, true, 1)]).toEqual([3, 4, 2, 1])
  expect(fit(false, false, 'x')).toBe(4)
})

test('chips have the room between filters and sorting, or what their row leaves', () => {
  const edges = (left: number, width: number) => ({ left, width, right: left + width })
  const bar = { row: edges(0, 1200), filters: edges(0, 600), filtersList: edges(0, 900), sorting: edges(1000.5, 230) }
  // 1400 is narrow for the default view, whose limit is 1800: 1200 − 900 − 20 = 280.
  expect(getChipSpace({ isDefaultCatalogView: true, windowWidth: 1400, ...bar })).toBe(280)
  // The other view is wide from 1366 on, so the gap counts: 1000.5 − 600 = 400.5, rounded up to
  // 401.
  expect(getChipSpace({ isDefaultCatalogView: false, windowWidth: 1400, ...bar })).toBe(401)
  expect(getChipSpace({ isDefaultCatalogView: true, windowWidth: 1900, row: bar.row })).toBeUndefined()
})

test('a strip ends with its countdown, unless it has a short text of its own', () => {
  const strip = { id: 1, text: 'Скидка', use_timer: true }
  expect(getStretchMarkText(strip)).toBe('Скидка До конца акции осталось: {timer}')
  // Even an empty short text counts as the strip's own and keeps the countdown away.
  expect(getStretchMarkText({ ...strip, short_text: '' })).toBe('Скидка')
  expect(getStretchMarkText({ ...strip, short_text: '−10%', is_roll_up: true }, true)).toBe('−10%')
})

test('a listing shows the strip that runs and is for this customer', async () => {
  const app = await openApp({ path: '/cart' })
  const strip: StretchMarkData = { id: 1, text: 'Скидка', date_end: '2099-01-01 00:00:00' }
  const block = app.mount(CatalogTopBlock, { props: { categoryStretchMark: strip } })
  const isShown = () => block.find('[data-testid=stretchMark]').exists()
  await expect.poll(isShown).toBe(true)

  await block.setProps({ categoryStretchMark: { ...strip, date_end: '2020-01-01 00:00:00' } })
  expect(isShown()).toBe(false)
  await block.setProps({ categoryStretchMark: { ...strip, is_need_check_customer: true } })
  await expect.poll(isShown).toBe(true) // a guest sees it

  const { token } = await app.storefront.signIn()
  app.store.commit('user/SET_USER_TOKEN', token)
  await app.store.dispatch('user/me')
  // The check now fails for a signed-in customer, which must hide the strip just as a refusal
  // does.
  await app.storefront.addFault({ path: '/api/ext/bx-user/get/stretch-mark', do: 'fail' })
  await block.setProps({ categoryStretchMark: { ...strip, id: 2, is_need_check_customer: true } })
  // The strip is hidden while the check runs, so the test waits for the request and its answer
  // before it looks.
  await expect.poll(async () => (await app.storefront.getCalls('/api/ext/bx-user/get/stretch-mark')).length).toBe(1)
  await flushPromises()
  expect(isShown()).toBe(false)
})
