/*
 * Pins down how city names are declined and how templates for search engines are filled. The first
 * table tests `decline` alone, the second runs whole templates through `fillSeoTemplate`, and the
 * last test covers the choice between synonyms.
 */
import { expect, test } from 'vitest'
import type { City } from '@/core/City'
import { decline } from './decline'
import { fillSeoTemplate } from './fillSeoTemplate'

test.for([
  ['Москва', 'в Москве', 'в Москву'],
  ['Казань', 'в Казани', 'в Казань'],
  ['Ярославль', 'в Ярославле', 'в Ярославль'],
  ['Нижний Новгород', 'в Нижнем Новгороде', 'в Нижний Новгород'],
  ['Набережные Челны', 'в Набережных Челнах', 'в Набережные Челны'],
  ['Ростов-на-Дону', 'в Ростове-на-Дону', 'в Ростов-на-Дону'],
  ['Санкт-Петербург', 'в Санкт-Петербурге', 'в Санкт-Петербург'],
  ['Череповец', 'в Череповце', 'в Череповец'],
  ['Химки', 'в Химках', 'в Химки'],
  ['Сочи', 'в Сочи', 'в Сочи'],
  ['Иваново', 'в Иваново', 'в Иваново'],
])('%s: %s, %s', ([title, where, whereTo]) => {
  expect(`в ${decline(title!, 'prepositional')}`).toBe(where)
  expect(`в ${decline(title!, 'accusative')}`).toBe(whereTo)
})

const kazan = { title: 'Казань', case_word: 'в Казани' } as City
/**
 * The ending rules would turn "Орёл" into "Орёле", so "в Орле" can only come from `case_word`.
 */
const oryol = { title: 'Орёл', case_word: 'в Орле' } as City
const moscow = { title: 'Москва' } as City

// The last row has a placeholder inside the heading: the heading goes in first, so its "{CITY}" is
// then filled too, here with nothing, while "$&" stays literal.
test.for([
  ['{H1}{CITY}: доставка{CITY_TITLE_IN}', { h1: 'Платья', city: kazan }, 'Платья в Казани: доставка в Казань'],
  ['Цены{CITY_TITLE}', { city: oryol }, 'Цены в Орле'],
  ['{H1}{CITY_WITHOUT_MOSCOW_TITLE}!', { h1: 'Платья', city: moscow }, 'Платья!'],
  ['Выбор {H1_GENITIVE} {GENDER_FOR}', { h1: 'Платье миди', gender: 'f' }, 'Выбор Платья для женщин'],
  ['Звоните{PHONE}, {ЧТО-ТО} {UNKNOWN}', { phone: '8 800' }, 'Звоните 8 800, {ЧТО-ТО}'],
  ['<style>h2 { color: red }</style>{CITY}', {}, '<style>h2 { color: red }</style>'],
  ['{H1}', { h1: 'Цена $& {CITY}' }, 'Цена $&'],
] as const)('%s', ([template, data, text]) => {
  expect(fillSeoTemplate({ template, ...data })).toBe(text)
})

test('of words that say the same, a text has always the same, and other texts have others', () => {
  const fill = (h1: string) => fillSeoTemplate({ template: '{купить|заказать|выбрать}', h1 })
  const words = Array.from({ length: 20 }, (_, n) => fill(`Платья ${n}`))
  // The heading decides the word, so twenty different headings are there to reach all three; a
  // second run must repeat the same sequence.
  expect(new Set(words)).toEqual(new Set(['купить', 'заказать', 'выбрать']))
  expect(Array.from({ length: 20 }, (_, n) => fill(`Платья ${n}`))).toEqual(words)
})
