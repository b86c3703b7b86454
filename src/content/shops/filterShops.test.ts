/*
 * Runs the filter and the station list over the sample shops; expected codes are picked by
 * position, so the order of the samples matters.
 */
import { expect, test } from 'vitest'
import { shops } from '../../../sample/assortment/shops'
import { filterShops, stationsOf } from './filterShops'

const everything = { cityId: 1, station: '', words: '', withStudio: false }
const inMoscow = shops.filter(({ city_id }) => city_id === 1).map(({ source_code }) => source_code)

// Each row overrides part of `everything`. The double and trailing blanks in the row with two
// words would leave empty pieces, which fit every shop if they were kept.
test.for([
  ['all of a city', {}, inMoscow],
  ['no known city', { cityId: 0 }, []],
  ['only those with an atelier', { withStudio: true }, inMoscow.slice(0, 1)],
  ['a station, whatever its case', { station: 'охотный ряд' }, inMoscow.slice(0, 1)],
  ['any of the words', { words: 'СЕМЁНОВСКИЙ  пятницкий ' }, [inMoscow[2], inMoscow[4]]],
  ['a word that fits none', { words: ' нет' }, []],
  ['nothing but blanks', { words: '  ' }, inMoscow],
] as const)('%s', ([, choice, codes]) => {
  expect(filterShops(shops, { ...everything, ...choice }).map(({ source_code }) => source_code)).toEqual(codes)
})

test('stations are those of the city, in order', () => {
  // The first shop is added twice to show that repeats don't matter.
  expect(stationsOf([...shops, shops[0]!], 'Казань')).toEqual(['Площадь Тукая', 'Проспект Победы'])
})
