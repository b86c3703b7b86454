/*
 * Builds the table of product attributes with their options, and finds an option's value by its
 * label. Kinds, sizes, colours, brands and shops are derived at load from the assortment's other
 * tables, so a new brand there becomes an option here by itself. Ids and many values are numbered
 * by position, so the order here and in those tables counts. The lookup at the end is filled from
 * the finished table.
 */
import type { Attribute, AttributeOption } from '@/data/records/category'
import { brands } from './brands'
import { categories } from './categories'
import { colors } from './colors'
import { garments } from './garments'
import { shops } from './shops'
import { transliterate } from './transliterate'

/**
 * Keeps the order of first appearance, on which the numbers from byLabels rest.
 */
const unique = <T>(items: T[]) => [...new Set(items)]
/**
 * Numbers the labels from `first` on: "Лён", third in the list from 4101, gets "4103". A label put
 * in the middle would change the values of those after it.
 */
const byLabels = (first: number, labels: string[]): AttributeOption[] =>
  labels.map((label, index) => ({ value: String(first + index), label, seo: transliterate(label) }))

const oneSize = 'One size'
/**
 * Size 0 stands for a thing without sizes, so it gets the words. cases.ts writes the same words
 * itself: change both together.
 */
export const sizeLabel = (size: number) => (size ? String(size) : oneSize)

/**
 * Level 2 is women, men and children. Both women and men have "Пальто", which becomes one option,
 * "4004".
 */
const kinds = unique(categories.filter(({ level, rule }) => level > 2 && !rule).map(({ name }) => name))
/**
 * Without the comparison, sort would compare the numbers as text and put 104 before 48.
 */
const sizes = unique(garments.flatMap(({ sizes }) => sizes)).sort((a, b) => a - b)
const countries = unique(brands.map(({ country }) => country))

/**
 * The first attribute gets 71 and so the priority 1; "price", the third, gets 73 and 3.
 */
let id = 70
function attribute(
  attribute_code: string,
  default_frontend_label: string,
  filter_name: string | undefined,
  options: AttributeOption[],
) {
  id++
  return {
    attribute_code,
    attribute_id: id,
    default_frontend_label,
    filter_name,
    filter_priority: id - 70,
    options,
  } satisfies Attribute
}

/** Attributes of products. Those with a filter name can be part of a listing's address. */
export const attributes: Attribute[] = [
  attribute('pexo_category', 'Вид изделия', 'vid', byLabels(4001, kinds)),
  attribute(
    'product_size',
    'Размер',
    'razmer',
    sizes.map(size => ({ value: String(5000 + size), label: sizeLabel(size), seo: size ? String(size) : 'odin' })),
  ),
  attribute('price', 'Цена', undefined, []),
  attribute(
    'color_swatches',
    'Цвет',
    'cvet',
    Object.values(colors).map(({ value, name, seo, hex }) => ({ value, label: name, seo, swatch_image: hex })),
  ),
  attribute(
    'manufacturer',
    'Бренд',
    'brend',
    brands.map(({ value, name, url_key }) => ({ value, label: name, seo: url_key })),
  ),
  attribute(
    'pexo_s137',
    'Материал',
    'material',
    byLabels(4101, [
      'Хлопок',
      'Вискоза',
      'Лён',
      'Шёлк',
      'Шерсть',
      'Костюмная ткань',
      'Трикотаж',
      'Деним',
      'Кожа',
      'Замша',
      'Полиамид',
    ]),
  ),
  attribute('season', 'Сезон', 'sezon', byLabels(4201, ['Лето', 'Демисезон', 'Зима', 'Круглый год'])),
  attribute('pattern', 'Рисунок', 'risunok', byLabels(4301, ['Без рисунка', 'Полоска', 'Клетка', 'Горошек'])),
  attribute('sleve_length', 'Рукав', undefined, byLabels(4401, ['Длинный', 'Короткий', 'Без рукавов'])),
  attribute('sex', 'Пол', 'pol', [
    { value: '2216', label: 'Мужской', seo: 'muzhskoy' },
    { value: '2217', label: 'Женский', seo: 'zhenskiy' },
    { value: '2218', label: 'Детский', seo: 'detskiy' },
  ]),
  attribute('country_trademark', 'Родина бренда', undefined, byLabels(4501, countries)),
  attribute(
    'country_manufacturer',
    'Страна производства',
    undefined,
    byLabels(4601, ['Россия', 'Беларусь', 'Турция', 'Узбекистан', 'Португалия']),
  ),
  attribute(
    'source_code',
    'Магазин',
    undefined,
    shops.map(({ source_code, city, name }) => ({ value: source_code, label: `${city}, ${name}`, seo: '' })),
  ),
  attribute('available_channels', 'Как купить', undefined, [
    { value: '1', label: 'С доставкой' },
    { value: '2', label: 'В магазине' },
  ]),
  attribute('labels', 'Особенности', undefined, byLabels(4701, ['Новинка', 'Выбор стилиста', 'Натуральная ткань'])),
]

/**
 * The code is part of the key because labels repeat: "Россия" is "4501" as a brand's home and
 * "4601" as the country of production.
 */
const values = new Map(
  attributes.flatMap(({ attribute_code, options }) =>
    options.map(({ label, value }) => [`${attribute_code} ${label}`, value]),
  ),
)
/** The value by which products name this option. */
export function optionValue(code: string, label: string) {
  // The label must match letter for letter: "Лен" without the dots throws, and so does any label
  // of "price", which has no options.
  const value = values.get(`${code} ${label}`)
  if (!value) throw new Error(`The attribute "${code}" has no option "${label}"`)
  return value
}
