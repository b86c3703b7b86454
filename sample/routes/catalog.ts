/*
 * Answers the catalogue's requests: menus, category and brand pages, filters, product lists and
 * look-ups by attribute or bar code. Handlers are keyed by method and path and put their replies
 * together from the assortment's tables and from the stocked products of the shop that was called.
 * The listing and the filter counts take the same kind of body and derive the city in the same
 * way, so a list and its counts speak of one city. The handlers keep nothing of their own between
 * requests, so they need no order of calls.
 */
import type {
  Attribute,
  BrandPageReply,
  CatalogTabsReply,
  CategoryPageReply,
  FilterAggregations,
  SidebarMenuReply,
} from '@/data/records/category'
import type { ProductListReply } from '@/data/records/product'
import { type Answers, type Call, Refusal } from '../answers'
import { attributes } from '../assortment/attributes'
import { brands } from '../assortment/brands'
import { additionalCategories, categoryBySlug, mainCategories, pathOf } from '../assortment/categories'
import { findProducts, type ProductQuestion, productInCity } from '../assortment/findProducts'
import { getStockedProducts } from '../cart/stock'
import { catalogMenu } from '../listing/catalogMenu'
import { brandByKey, brandRecord, categoryRecord, movedCategories } from '../listing/categoryRecord'
import { countOptions } from '../listing/countOptions'
import { brandNavigation, navigationOf, siblingsOf, toNode } from '../listing/navigation'

type ListingCall = Call<ProductQuestion & { cityId?: number; size?: number; from?: number; filterValues?: string[] }>
type PageCall = Call<{ urlPath?: string; urlKey?: string; device?: string }>

/**
 * The city in the body goes before the city of the call. It has to be `||`: a missing cityId
 * becomes NaN, which `??` would let through.
 */
const cityOf = ({ body, cityId }: ListingCall) => Number(body.cityId) || cityId
/**
 * Serves one route as it is and feeds the aggregations route, which only reshapes the result.
 * Without filterValues it passes an empty list.
 */
const count = (call: ListingCall) =>
  countOptions(call.body, call.body.filterValues ?? [], cityOf(call), getStockedProducts(call.shop))

/** Attribute codes by the words that stand for them in addresses. */
const filterNames = Object.fromEntries(
  attributes.flatMap(({ filter_name, attribute_code }: Attribute) =>
    filter_name ? [[filter_name, attribute_code]] : [],
  ),
)

/** Tabs of the catalogue's own page. The variants of the home page have the same names. */
const audiences = ['female', 'male', 'children']

export const catalog: Answers = {
  'GET /elastic/category/load-sidebar-navigation-category-menu': (): SidebarMenuReply => ({
    mainNavigation: mainCategories.map(toNode),
    additionalNavigation: additionalCategories.map(toNode),
  }),

  'POST /elastic/category/load-category-page': ({ body }: PageCall): CategoryPageReply => {
    const slug = String(body.urlPath)
    // Looks at own keys only, so a slug like "constructor" does not hit what every object
    // inherits.
    if (Object.hasOwn(movedCategories, slug)) {
      // A moved category borrows the record of the dresses category and puts its own id and the
      // requested slug over it. The `!` relies on that category staying in the assortment;
      // renaming its slug breaks this branch.
      const category = { ...categoryRecord(categoryBySlug('zhenskaya-odezhda/platya')!), id: 900, slug }
      return { category: { ...category, redirect_url: movedCategories[slug] } }
    }
    const category = categoryBySlug(slug)
    // An unknown slug gets an empty reply, not a refusal, so callers must expect `category` to be
    // absent.
    if (!category) return {}
    const path = pathOf(category)
    // The two lists of neighbours depend on depth. With a path of two entries, `neighbors` is
    // filled and `neighborsLastLevel` is empty; with three, both are filled, the second with
    // siblings of the category itself; with one, both are empty.
    return {
      category: categoryRecord(category),
      neighbors: path.length > 1 ? siblingsOf(path[1]) : [],
      neighborsLastLevel: path.length > 2 ? siblingsOf(category) : [],
      categoriesNavigation: navigationOf(category, body.device ?? 'desktop'),
      childsNavigation: category.children.map(toNode),
      breadcrumbs: path.map(({ id, name, slug }) => ({ id, name, link: `/catalog/${slug}` })),
    }
  },

  'POST /elastic/category/load-brand-page': ({ body }: PageCall): BrandPageReply => {
    const brand = brandByKey(String(body.urlKey))
    if (!brand) return {}
    const { value, name, url_key } = brand
    return {
      category: brandRecord(brand),
      categoriesNavigation: brandNavigation(),
      breadcrumbs: [{ id: Number(value), name, link: `/brands/${url_key}` }],
    }
  },

  'GET /elastic/category/load-brand-list': () =>
    brands.map(({ name, url_key, country }) => ({ name, url_key, image: `${url_key}.svg`, meta_keywords: country })),

  'POST /es/catalog': ({ body }: Call<{ label?: string; id?: number | ''; type: string }>): CatalogTabsReply => {
    const named = audiences.indexOf(body.label ?? '')
    // An id that matches goes first, then the label, then the first tab. For the label "male" and
    // no matching id, `named` is 1 and the second main category is taken; an unknown label gives
    // -1, which is raised to 0.
    const active = mainCategories.find(({ id }) => id === Number(body.id)) ?? mainCategories[Math.max(named, 0)]
    // The variant is read by the position of the active category, so `audiences` must keep the
    // order of `mainCategories`.
    return {
      menuTabsList: mainCategories.map(({ id, name }) => ({ id, title: name })),
      categoryList: catalogMenu(active, body.type),
      activeTabId: active.id,
      activeVariant: audiences[mainCategories.indexOf(active)],
    }
  },

  'POST /elastic/category/load-filters-aggregations': (call: ListingCall): FilterAggregations => {
    // The price is set apart because it goes out unchanged, while the other options turn from an
    // object of counts into a list: `{ red: 3 }` becomes `[{ key: 'red', doc_count: 3 }]`.
    const { price, ...options } = count(call).filtersAggregationsMapping
    const buckets = Object.entries(options as Record<string, Record<string, number>>).map(([code, counts]) => [
      code,
      Object.entries(counts).map(([key, doc_count]) => ({ key, doc_count })),
    ])
    // Spreading an undefined price adds no key, so the reply has `price` only when there is one.
    return { ...Object.fromEntries(buckets), ...(price && { price }) }
  },
  'POST /elastic/category/load-dynamic-filters-data-by-filters': count,

  'POST /elastic/product/load-products-for-catalog': (call: ListingCall): ProductListReply => {
    // `from` counts products, not pages: 24 with a size of 12 gives products 24 to 35. The total
    // is taken before the cut.
    const { size = 12, from = 0 } = call.body
    const city = cityOf(call)
    const found = findProducts(call.body, city, getStockedProducts(call.shop))
    return {
      items: found.slice(from, from + size).map(product => productInCity(product, city)),
      total: found.length,
      start: from,
    }
  },

  'POST /elastic/product/load-category-recommendation': (
    call: Call<{ recommendationProductList: string[]; size: number }>,
  ) => {
    const { recommendationProductList, size } = call.body
    // The result keeps the order of the stock, not of the requested list, and codes without a
    // stocked product drop out silently.
    const found = getStockedProducts(call.shop).filter(({ record }) =>
      recommendationProductList.includes(record.product_idfmc),
    )
    return { productList: found.slice(0, size || 12).map(product => productInCity(product, call.cityId)), index: 4 }
  },

  'GET /elastic/product/load-product-model/:id': ({ shop, params, cityId }) => {
    const products = getStockedProducts(shop)
    // An unknown product gives an empty list of models and so an empty reply. Models that are not
    // in stock are left out by the next step.
    const models = products.find(({ record }) => record.id === Number(params.id))?.record.models ?? []
    const found = products.filter(({ record }) => models.some(({ id }) => id === record.id))
    return { items: found.map(product => productInCity(product, cityId)) }
  },

  'POST /elastic/product/load-complete-look-products': (
    call: Call<{ relatedProductsIdmfc: string[]; cityId: number }>,
  ) => {
    const found = getStockedProducts(call.shop).filter(({ record }) =>
      call.body.relatedProductsIdmfc.includes(record.product_idfmc),
    )
    return { items: found.map(product => productInCity(product, Number(call.body.cityId) || call.cityId)) }
  },

  'POST /api/ext/bx-product/bar-code': ({ shop, body }: Call<{ barCode: string }>) => {
    // The code is turned into a string because the comparison is strict and a scanner's number
    // would never equal the stored text.
    const product = getStockedProducts(shop).find(({ record }) => record.gtin === String(body.barCode))
    if (!product) throw new Refusal('Товар с таким штрихкодом не найден')
    return `product/${product.record.url_key}`
  },

  'POST /elastic/attribute/load-attribute-list': ({ body }: Call<{ filterValues: string[] }>) => ({
    items: attributes.filter(({ attribute_code }) => body.filterValues.includes(attribute_code)),
  }),
  'GET /elastic/attribute/load-seo-filter-names-mapping': () => filterNames,
}
