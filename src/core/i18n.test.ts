/*
 * Checks how a text is found, filled and put in the form that suits a count. The tests share one
 * `i18n` and the texts added here, so the locale is set back after each.
 */
import { afterEach, expect, test } from 'vitest'
import { addTexts, i18n } from './i18n'

addTexts({
  'ru-RU': {
    product: '{count} товар | {count} товара | {count} товаров',
    'from day': 'от {count} дня | от {count} дней',
    'size left': 'нет | {count} размер | {count} размера | {count} размеров',
    'Search results': 'Результаты поиска {searchText}',
    'Price ': 'Цена ',
    entered: '',
  },
  'en-US': { 'Only here.': 'Only in English.' },
})
afterEach(() => void i18n.setActiveLocale('ru-RU'))

// Of four forms, the last three serve the plural rules and the first only a count of 0. "from day"
// has just two: 5 asks for the third, which is absent, so the last one is taken.
test.for([
  ['product', 1, '1 товар'],
  ['product', 3, '3 товара'],
  ['product', 5, '5 товаров'],
  ['product', 11, '11 товаров'],
  ['product', 21, '21 товар'],
  ['product', 111, '111 товаров'],
  ['product', 1012, '1012 товаров'],
  ['product', 0, '0 товаров'],
  ['size left', 0, 'нет'],
  ['size left', 22, '22 размера'],
  ['from day', 5, 'от 5 дней'],
] as const)('%s: %i', ([key, count, text]) => expect(i18n.tc(key, count)).toBe(text))

// Values are put in in one pass, so a "{count}" inside a search text stays. An empty text counts
// as found, while an unknown key is shown itself.
test.for([
  ['Search results', { searchText: 'юбка | {count}' }, 'Результаты поиска юбка | {count}'],
  ['Only here.', {}, 'Only in English.'],
  ['Что-то пошло не так. Попробуйте позже.', {}, 'Что-то пошло не так. Попробуйте позже.'],
  ['Price ', {}, 'Цена '],
  ['entered', {}, ''],
  ['constructor', {}, 'constructor'],
] as const)('%s', ([key, values, text]) => expect(i18n.t(key, values)).toBe(text))

test('a locale without texts leaves the active one', async () => {
  expect(await i18n.activateLocale('de-DE')).toBe('')
  expect(i18n.t('RUB')).toBe('₽')
  expect(await i18n.activateLocale('en-US')).toBe('en-US')
  // English has no text for this key, so the key itself comes back.
  expect(i18n.t('RUB')).toBe('RUB')
})
