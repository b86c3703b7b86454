/*
 * Answers product pages, lists of related products, delivery terms and personal discounts. Most
 * routes take products with the stock of the call's shop and pass them through productInCity or
 * sizeInCity, since what is shown depends on the city. The city is usually the call's own, but two
 * routes let the body name another.
 */
import { pick } from '@/core/pick'
import type { DeliveryRate, Product } from '@/data/records/product'
import type { Answers, Call } from '../answers'
import { categories, pathOf } from '../assortment/categories'
import { cities, daysTo } from '../assortment/cities'
import { productInCity } from '../assortment/findProducts'
import type { StockedProduct } from '../assortment/products'
import { findSize, getStockedProducts } from '../cart/stock'
import { customerOf } from '../customers/customerOf'
import { segmentDiscount } from '../product/customerPrice'
import { sizeInCity } from '../product/sizeInCity'

const findByKey = ({ shop }: Call, key: string) => getStockedProducts(shop).find(({ record }) => record.url_key === key)

interface RelatedQuestion {
  searchParams: { key: string; values: (string | number)[]; isExclude?: boolean }[]
  size?: number
  isHideOutOfStock?: boolean
  cityId?: number
  /** The fields to send, such as "name" and "stock.is_in_stock"; all of them if left out. */
  includes?: string[]
}

function fits({ record, categories }: StockedProduct, { key, values, isExclude }: RelatedQuestion['searchParams'][0]) {
  // A product has several categories but one value for other fields, so both are made into arrays
  // and checked alike.
  const own = key === 'category_ids' ? categories.map(({ id }) => id) : [record[key as keyof Product]]
  const wanted = values.map(String)
  // Values are compared as text, so 12 matches "12". One match is enough, and isExclude turns the
  // result around: a product with a listed value is then left out, one without it stays.
  return own.some(value => wanted.includes(String(value))) !== !!isExclude
}

export const products: Answers = {
  'GET /es/product-site-type/*': call => ({ site: findByKey(call, call.params['*'])?.record.site ?? 'vl' }),

  'POST /elastic/product/load-product-page': (call: Call<{ url_key: string }>) => {
    const product = findByKey(call, call.body.url_key)
    return product && productInCity(product, call.cityId)
  },

  'POST /elastic/product/load-product-dynamic-info': (call: Call<{ value: string; selectSize: number | string }>) => {
    const product = findByKey(call, call.body.value)
    // The size may arrive as text, hence the conversion. If the product or the size is not found,
    // the result is undefined.
    const size = product?.sizes.find(({ value }) => value === Number(call.body.selectSize))
    return product && size && sizeInCity(product, size, call.cityId)
  },

  'POST /elastic/product/load-product-breadcrumbs': ({ body }: Call<{ categoryId: number }>) => {
    const category = categories.find(({ id }) => id === Number(body.categoryId))
    return category ? pathOf(category).map(({ name, slug }) => ({ name, link: `/catalog/${slug}` })) : []
  },

  /** Products that go with a product, or are like it. */
  'POST /elastic/product/load-related-products': (call: Call<RelatedQuestion>) => {
    const { searchParams, size = 20, isHideOutOfStock, cityId = call.cityId, includes } = call.body
    // Only the part before the dot counts: "stock.is_in_stock" sends the whole stock field.
    // Without includes, fields stays undefined and items are sent complete.
    const fields = includes?.map(path => path.split('.')[0] as keyof Product)
    // Availability is checked after productInCity because it is a property of the product in that
    // city. All search parameters must fit, so an empty list of them selects every product.
    const items = getStockedProducts(call.shop)
      .filter(product => searchParams.every(param => fits(product, param)))
      .map(product => productInCity(product, Number(cityId)))
      .filter(({ isAvailableOnlinePurchase }) => isAvailableOnlinePurchase || !isHideOutOfStock)
    // The total is taken before the cut: with 12 matches and a size of 5, five items are sent and
    // total is 12.
    return { items: items.slice(0, size).map(item => (fields ? pick(item, fields) : item)), total: items.length }
  },

  'POST /es/history-products': ({ shop, body, cityId }: Call<{ cityId: number; items: string[] }>) => {
    const all = new Map(getStockedProducts(shop).map(product => [product.record.product_idfmc, product]))
    // Going through the requested codes keeps their order, which is the order of viewing. Codes of
    // unknown products drop out without leaving a gap.
    return body.items.flatMap(code => {
      const product = all.get(code)
      // A city that is missing, zero or not a number gives way to the city of the call.
      return product ? [productInCity(product, Number(body.cityId) || cityId)] : []
    })
  },

  /** Pickup in our shops is possible only in cities that have one. */
  'POST /api/ext/bx-product/shipping-rates': ({ body }: Call<{ city: string }>): DeliveryRate[] => {
    // All but the pickup in our shops count from this day. If it is 3, the courier comes in 3 to 4
    // days and generalpickup takes 3 to 6, while vlpickup stays at 0 to 2.
    const first = daysTo(body.city)
    const rate = (method: string, from: number, to: number) => ({
      method,
      min_delivery_date: from,
      max_delivery_date: to,
    })
    return [
      rate('courier', first, first + 1),
      rate('generalpickup', first, first + 3),
      ...(cities.some(({ title }) => title === body.city) ? [rate('vlpickup', 0, 2)] : []),
    ]
  },

  'POST /api/ext/bx-segment/personal-discount-by-rules/:size': (call: Call<{ rule_ids: string[] }>) => {
    const { record } = customerOf(call)
    // The ids are only checked for being there; which rules they name has no effect on the
    // discount.
    if (!call.body.rule_ids.length) return null
    const { product, size } = findSize(call.shop, Number(call.params.size))
    // The discount is worked out from the size as sold in the call's city, for this customer and
    // at the shop's current time.
    return segmentDiscount(sizeInCity(product, size, call.cityId), { customer: record, now: call.shop.now() })
  },
}
