/*
 * Answers listing questions about the sample assortment and tells what a product offers in one
 * city. findProducts keeps the products that meet every condition of a question and then sorts
 * them, with small helpers deciding the single conditions. Stock depends on the city throughout: a
 * size in the warehouse counts everywhere, a size in shops only where one of them stands. The
 * stocked products stay unchanged on the way, and productInCity builds a new record from one of
 * them.
 */
import type { FilterEntry } from '@/data/records/category'
import type { ChosenSize, Product, SizeStockEntry } from '@/data/records/product'
import { optionValue } from './attributes'
import { additionalCategories } from './categories'
import { getProducts, type StockedProduct } from './products'
import { shops } from './shops'

/**
 * City ids are turned into numbers because they are compared strictly; a code of no known shop
 * belongs to no city.
 */
const shopCities = new Map(shops.map(({ source_code, city_id }) => [source_code, Number(city_id)]))
export const shopsOfCity = (codes: string[], cityId: number) => codes.filter(code => shopCities.get(code) === cityId)

/** The record as customers of a city get it, with what they can buy there and how. */
export function productInCity({ record, sizes }: StockedProduct, cityId: number): Product {
  const online = sizes.filter(({ inWarehouse }) => inWarehouse)
  const here = sizes.filter(({ inShops }) => shopsOfCity(inShops, cityId).length)
  const inShops = [...new Set(here.flatMap(size => shopsOfCity(size.inShops, cityId)))]
  const values = (list: typeof sizes) => list.map(({ value }) => value)
  // An entry without sizes is dropped, so an empty list means out of stock, and is_in_stock below
  // relies on that.
  const size_stock: SizeStockEntry[] = [
    { channel_id: 1, sizes: values(online), source_code: ['warehouse'] },
    { channel_id: online.length ? 2 : 9, sizes: values(here), source_code: inShops },
  ].filter(entry => entry.sizes.length)

  const onlyOfflineStore = !online.length && here.length > 0
  const availability = {
    size_stock,
    availableForOnlineBuy: online.length > 0,
    availableForOnlineBuyCourier: online.length > 0,
    availableForReservation: here.length > 0,
    onlyOfflineStore,
  } satisfies Partial<ChosenSize>

  return {
    ...record,
    ...availability,
    isAvailableOnlinePurchase: online.length > 0,
    isOnlyOfflineStorePurchase: onlyOfflineStore,
    stock: { is_in_stock: size_stock.length > 0 },
    validSizeList: online.map(({ value, label }) => ({ size: value, label })),
    configurable_children: record.configurable_children?.map((child, index) => {
      // Children and sizes are paired by position: createProduct makes the children from the
      // sizes, and both lists must keep that order.
      const reservation = shopsOfCity(sizes[index].inShops, cityId)
      const isOnline = sizes[index].inWarehouse > 0
      return {
        ...child,
        stock: { is_in_stock: isOnline || reservation.length > 0 },
        childAvailableForOnlineBuy: isOnline,
        isChildOnlyInOfflineStore: !isOnline && reservation.length > 0,
        shopSourceCodesForReservation: reservation,
      }
    }),
  }
}

/**
 * Null and undefined pass on to the next price, zero does not. With no rule price, a special price
 * of 4000 and a regular one of 5000, the result is 4000.
 */
export const actualPrice = ({ price_rule, special_price, regular_price = 0 }: Product) =>
  price_rule ?? special_price ?? regular_price

export interface ProductQuestion {
  categoryIds?: (number | string)[]
  filters?: Record<string, FilterEntry>
  searchText?: string
  /** A category's own rule: "new" or "reduced". */
  virtualRuleQuery?: string
  isHideOutOfStock?: boolean
  /** "price_rule:asc"; the direction may be missing. */
  sort?: string
  /** Codes (`product_idfmc`) of products that come first if no sort order is given. */
  priorityProducts?: string[]
}

/** All products that a listing asks for, sorted. */
export function findProducts(question: ProductQuestion, cityId: number, products = getProducts()) {
  const categoryIds = question.categoryIds?.map(Number) ?? []
  const filters = Object.values(question.filters ?? {})
  const words = toWords(question.searchText ?? '')
  // Conditions are joined by "and", the category ids among themselves by "or"; a condition that is
  // not given lets every product through.
  const found = products.filter(
    product =>
      (!categoryIds.length || categoryIds.some(id => isInCategory(product, id))) &&
      (!question.virtualRuleQuery || fitsRule(product, question.virtualRuleQuery)) &&
      (!question.isHideOutOfStock || isInStock(product, cityId)) &&
      filters.every(filter => fitsFilter(product, filter, cityId)) &&
      words.every(word => mentions(product, word)),
  )
  return sortProducts(found, question)
}

/** A brand is a category, too. Its id is the value of its option. */
function isInCategory(product: StockedProduct, id: number) {
  if (Number(product.record.manufacturer_id) === id) return true
  // A category with a rule takes its products by that rule, whatever categories they are filed
  // under.
  const rule = additionalCategories.find(category => category.id === id)?.rule
  return rule ? fitsRule(product, rule) : product.categories.some(category => category.id === id)
}

const fitsRule = ({ record }: StockedProduct, rule: string) =>
  rule === 'new' ? record.labels?.some(({ name }) => name === 'Новинка') : actualPrice(record) < record.regular_price!

const isInStock = ({ sizes }: StockedProduct, cityId: number) =>
  sizes.some(({ inWarehouse, inShops }) => inWarehouse || shopsOfCity(inShops, cityId).length)

/** The option values by which a filter finds the product. Sizes and shops count only while in stock. */
export function valuesOf({ record, sizes, values }: StockedProduct, code: string, cityId: number) {
  const held = sizes.filter(({ inWarehouse, inShops }) => inWarehouse || shopsOfCity(inShops, cityId).length)
  if (code === 'product_size') return held.map(({ value }) => String(value))
  if (code === 'labels') return (record.labels ?? []).map(({ name }) => optionValue('labels', name))
  if (code === 'available_channels') {
    const isOnline = held.some(({ inWarehouse }) => inWarehouse)
    const isInShops = held.some(({ inShops }) => shopsOfCity(inShops, cityId).length)
    return [...(isOnline ? ['1'] : []), ...(isInShops ? ['2'] : [])]
  }
  // An attribute that the product lacks gives an empty list, so a filter with a chosen value
  // rejects the product.
  if (code !== 'source_code') return values[code] ? [values[code]] : []
  const inShops = new Set(held.flatMap(size => shopsOfCity(size.inShops, cityId)))
  return [...(held.some(({ inWarehouse }) => inWarehouse) ? ['warehouse'] : []), ...inShops]
}

export function fitsFilter(product: StockedProduct, filter: FilterEntry, cityId: number) {
  // An entry without a value is a price range, inclusive at both ends. Using || rather than ??
  // leaves a side open for an empty bound as well as a missing one.
  if (!('value' in filter)) {
    const price = actualPrice(product.record)
    return price >= Number(filter.from || 0) && price <= Number(filter.to || Infinity)
  }
  const chosen = filter.value.map(String)
  // Several chosen values are alternatives, and none chosen means no restriction.
  return !chosen.length || valuesOf(product, filter.attribute_code, cityId).some(value => chosen.includes(value))
}

const toWords = (text: string) =>
  text
    .toLowerCase()
    .replaceAll('ё', 'е')
    .match(/[a-zа-я0-9]+/g) ?? []
/** Endings are left out: "платья" finds "платье". */
const stem = (word: string) => (word.length > 4 && /[а-я]/.test(word) ? word.replace(/[аеиоуыэюяйь]{1,2}$/, '') : word)

/**
 * Keyed by the record, so its words are split once and can be dropped along with it; a name
 * changed after the first search would not be noticed.
 */
const wordsOf = new WeakMap<Product, string[]>()
function mentions({ record, categories }: StockedProduct, word: string) {
  if (!wordsOf.has(record)) {
    const { name, option_text_manufacturer, option_text_color_swatches, product_idfmc, product_articule } = record
    const texts = [name, option_text_manufacturer, option_text_color_swatches, product_idfmc, product_articule]
    wordsOf.set(record, toWords([...texts, ...categories.map(({ name }) => name)].join(' ')))
  }
  // Only the typed word loses its ending: "чёрные" becomes "черн", which begins "черный" among the
  // product's words.
  return wordsOf.get(record)!.some(own => own.startsWith(stem(word)))
}

const sorts: Record<string, (product: StockedProduct) => number> = {
  new: ({ record }) => record.id,
  price_rule: ({ record }) => actualPrice(record),
  // A price of 4000 instead of 5000 ranks as 0.2.
  discount: ({ record }) => 1 - actualPrice(record) / record.regular_price!,
  popular: ({ sold }) => sold,
  review: ({ record }) => record.rating_count!,
  rating: ({ record }) => record.rating_summary!,
}

function sortProducts(products: StockedProduct[], { sort = '', priorityProducts = [] }: ProductQuestion) {
  const [type, direction] = sort.split(':')
  const rank = sorts[type === 'reviews' ? 'review' : type]
  if (!rank) {
    // Listed products get 1, 2 and so on; for the others indexOf + 1 is 0, which turns into
    // Infinity and puts them last.
    const place = ({ record }: StockedProduct) => priorityProducts.indexOf(record.product_idfmc) + 1 || Infinity
    // Infinity minus Infinity is NaN, so equal places are caught first; the stable sort then keeps
    // their order.
    return priorityProducts.length
      ? products.toSorted((a, b) => (place(a) === place(b) ? 0 : place(a) - place(b)))
      : products
  }
  // Without a direction, only prices are sorted upwards.
  const sign = (direction || (type === 'price_rule' ? 'asc' : 'desc')) === 'asc' ? 1 : -1
  return products.toSorted((a, b) => sign * (rank(a) - rank(b)))
}
