import { expect, test } from 'vitest'
import { fitNumberOfCards, getCardsPerRow } from './cardsPerRow'
import { getChipSpace } from './chipSpace'
import { getSortItems, getSortLabel, searchSortCodes } from './sortItems'

test('a listing offers the orders of its codes', () => {
  const labels = (codes: string[]) => getSortItems(codes).map(({ label }) => label)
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
  expect([fit(false, true, 3), fit(false, false, 3), fit(true, true, 3), fit(true, true, 1)]).toEqual([3, 4, 2, 1])
  expect(fit(false, false, 'x')).toBe(4)
})

test('chips have the room between filters and sorting, or what their row leaves', () => {
  const edges = (left: number, width: number) => ({ left, width, right: left + width })
  const bar = { row: edges(0, 1200), filters: edges(0, 600), filtersList: edges(0, 900), sorting: edges(1000.5, 230) }
  expect(getChipSpace({ isDefaultCatalogView: true, windowWidth: 1400, ...bar })).toBe(280)
  expect(getChipSpace({ isDefaultCatalogView: false, windowWidth: 1400, ...bar })).toBe(401)
  expect(getChipSpace({ isDefaultCatalogView: true, windowWidth: 1900, row: bar.row })).toBeUndefined()
})
