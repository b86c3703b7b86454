/*
 * Checks that writing filters into an address and reading them back are inverse to each other.
 * `write` runs the builder and `read` runs `generateFiltersFromRoute`, both on the same small set
 * of attributes. The first table goes both ways. The second holds addresses that are understood
 * though the builder would write them otherwise or not at all.
 */
import { expect, test } from 'vitest'
import type { Attribute, FilterChoice } from '@/data/records/category'
import { generateFiltersFromRoute } from './generateFiltersFromRoute'
import { SeoFilterPathBuilder } from './SeoFilterPathBuilder'

/**
 * Without a third argument the option has no word for paths, so it has to go into the query.
 */
const option = (value: string, label: string, seo = '') => ({ value, label, seo })
const attribute = (
  attribute_code: string,
  filter_name: string,
  filter_priority: number,
  options: Attribute['options'],
) => ({ attribute_code, attribute_id: 1, filter_name, filter_priority, options }) satisfies Attribute

/**
 * The entries are made to collide or to be unfit for a path: "Хаки" has no word, `sleve_length` no
 * filter name, and the name `vid-risunka` contains the hyphen that separates name from word.
 */
const attributes = [
  attribute('color_swatches', 'cvet', 3, [
    option('1', 'Чёрный', 'chernyy'),
    option('2', 'Белый', 'belyy'),
    option('3', 'Хаки'),
  ]),
  // In addresses, one size's word can be another size's value, and two options can share a word.
  attribute('product_size', 'razmer', 1, [
    option('46', 'XL', 'xl'),
    option('5', '46', '46'),
    option('6', '46 длинный', '46'),
  ]),
  attribute('season', 'sezon', 0, [option('7', 'Лето', 'leto')]),
  attribute('sleve_length', '', 4, [option('8', 'Короткий', 'korotkiy')]),
  attribute('pattern', 'vid-risunka', 5, [option('9', 'Клетка', 'kletka')]),
  attribute('availability', 'dostupno', 6, [option('yes', 'Да', 'da'), option('da', 'Может быть', 'mozhet')]),
  attribute('source_code', 'magazin', 2, [option('VL101', 'Тверская', 'tverskaya')]),
  attribute('price', '', 0, []),
]
const attributeListByCode = Object.fromEntries(attributes.map(attribute => [attribute.attribute_code, attribute]))
const attributesByFilterName = {
  cvet: 'color_swatches',
  razmer: 'product_size',
  sezon: 'season',
  dostupno: 'availability',
}

/**
 * The order of the values matters, since the results are compared as arrays. The warehouse needs a
 * label of its own because the attribute above doesn't list it.
 */
const choose = (code: string, ...values: string[]): FilterChoice => ({
  [code]: {
    attribute_code: code,
    value: values,
    label: values.map(value =>
      value === 'warehouse'
        ? 'Интернет каталог'
        : attributeListByCode[code].options.find(option => option.value === value)!.label,
    ),
  },
})
const price = (from: string, to: string): FilterChoice => ({ price: { attribute_code: 'price', from, to } })

function write(chosenFilters: FilterChoice) {
  const attributesPriorityByFilterNameMapping = Object.fromEntries(
    attributes.map(({ filter_name, filter_priority }) => [filter_name, filter_priority]),
  )
  const builder = new SeoFilterPathBuilder({
    attributeListByCode,
    chosenFilters,
    attributesPriorityByFilterNameMapping,
  })
  const { filterPath, filterQuery } = builder.generateSplitFilterPathAndQuery()
  // URLSearchParams encodes the comma between values; decoding keeps the expected addresses
  // readable.
  const query = decodeURIComponent(`${new URLSearchParams(filterQuery)}`)
  return filterPath + (query && `?${query}`)
}
function read(address: string) {
  const [path, query] = address.split('?')
  const given: Record<string, string | string[]> = {}
  // A repeated key becomes an array, as the router's own query has it.
  for (const [key, value] of new URLSearchParams(query)) given[key] = key in given ? [given[key], value].flat() : value
  return generateFiltersFromRoute({
    pathCollection: path.split('/').filter(segment => segment),
    query: given,
    attributeListByCode,
    attributesByFilterName,
  })
}

// Segments stand by priority: `sezon` 0, `razmer` 1, `cvet` 3. Within one filter they are
// alphabetical, so "belyy" precedes "chernyy" and the choice lists '2' before '1'. Size '6' shares
// the word "46" with size '5', which is found first, so '6' goes into the query. `dostupno-da` is
// the option whose value is "da", not the one whose word is "da".
test.for<[address: string, choice: FilterChoice]>([
  ['', {}],
  ['/cvet-chernyy', choose('color_swatches', '1')],
  ['/cvet-belyy/cvet-chernyy', choose('color_swatches', '2', '1')],
  ['/cvet-chernyy?color_swatches=3', choose('color_swatches', '1', '3')],
  [
    '/sezon-leto/razmer-xl/cvet-chernyy',
    { ...choose('season', '7'), ...choose('product_size', '46'), ...choose('color_swatches', '1') },
  ],
  ['/razmer-46', choose('product_size', '5')],
  ['?product_size=6', choose('product_size', '6')],
  ['/dostupno-da', choose('availability', 'da')],
  ['?sleve_length=8', choose('sleve_length', '8')],
  ['?pattern=9', choose('pattern', '9')],
  ['?source=warehouse,VL101', choose('source_code', 'warehouse', 'VL101')],
  ['?price=1000-5000', price('1000', '5000')],
  ['?price=-5000', price('', '5000')],
  ['?price=1000-', price('1000', '')],
])('"%s" is written and read as one choice', ([address, choice]) => {
  expect(write(choice)).toBe(address)
  expect(read(address)).toEqual(choice)
})

// A name that isn't mapped is tried as an attribute's code, and values and words may stand for
// each other. In the second row "chernyy" repeats option '1' and is added once. Of two prices the
// first counts. Names such as `constructor` and `toString` must not be found as inherited
// properties.
test.for<[address: string, choice: FilterChoice]>([
  ['/sleve_length-korotkiy', choose('sleve_length', '8')],
  ['/cvet-1?color_swatches=chernyy,3', choose('color_swatches', '1', '3')],
  ['?color_swatches=1&color_swatches=2', choose('color_swatches', '1', '2')],
  ['?price=1000-2000&price=5-6', price('1000', '2000')],
  ['?price=5000-1000', price('1000', '5000')],
  ['?price=abc&p=-1&sort_type=new&cat=3&q=1', {}],
  ['?price=0-0', {}],
  ['/cvet-malinovyy/cvet/-/constructor-1/zima?toString=1&__proto__=2&nothing=1', {}],
])('"%s" is read too', ([address, choice]) => {
  expect(read(address)).toEqual(choice)
})

// A value missing from a known attribute, an attribute that isn't known and a price of 0 to
// nothing each leave no trace.
test('what is no option is not written, and an empty range neither', () => {
  const gone = { attribute_code: 'season', value: ['77'], label: ['Осень'] }
  const unknown = { attribute_code: 'lining', value: ['1'], label: ['Да'] }
  expect(write({ season: gone, lining: unknown, price: { attribute_code: 'price', from: 0, to: '' } })).toBe('')
})
