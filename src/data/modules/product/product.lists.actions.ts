/*
 * Asks the server for lists of products and puts them into the product module's state or hands
 * them to the caller. An answer passes through the same stages: it is checked for a list,
 * normalized, and, where it goes into the state, prepared as tiles with the site's addresses.
 * Answers can come late, so actions that write the listing or the related products first check
 * that their question still matters. Failures are logged throughout; loading the listing and the
 * category's recommendations then ends quietly, while the other requests throw the logged failure
 * on to the caller.
 */
import { newestOnly } from '@/core/newestOnly'
import { shopTime } from '@/core/shopTime'
import type { SentList } from '../../answers/listOf'
import { normalizeProducts } from '../../answers/normalizeProduct'
import { numberOf } from '../../answers/numberOf'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient, getTaskClient } from '../../clients/client'
import { bxProduct, productEndpoints } from '../../endpoints/productEndpoints'
import { getCurrentCityId } from '../../getCurrentCityId'
import { logFailure } from '../../log/logFailure'
import { getSortedAvailableSizes } from '../../products/getSortedAvailableSizes'
import { keepListed } from '../../products/keepListed'
import { prepareProduct, prepareProducts } from '../../products/prepareProduct'
import {
  type AnyTileProduct,
  describingFields,
  relatedFields,
  type SimilarProduct,
  similarFields,
} from '../../products/tileFields'
import type { FilterChoice } from '../../records/category'
import type { Product, ProductListReply } from '../../records/product'
import type { Store } from '../../store'

/**
 * An empty `items` and a missing one differ: the first is a valid answer with no products, the
 * second makes `productsOf` give undefined, which callers can treat as a failure.
 */
type ItemsReply = { items?: SentList<Product> } | null

/** The products of an answer. Undefined if it has no list at all. */
const productsOf = (reply: ItemsReply) => (reply?.items === undefined ? undefined : normalizeProducts(reply.items))

/** `prepareProducts` has made plain text of the descriptions: the originals would only make pages heavier. */
const prepareTiles = <T extends AnyTileProduct>(store: Store, products: T[]) =>
  prepareProducts({ products, ...siteOf(store) }).map(
    ({ description: _, short_description: __, ...product }) => product,
  )

const logProductError = (failure: unknown, prefix: string, tag: string, data: object | null = null) =>
  logFailure(failure, `${prefix} :: `, ['product', tag], { data })

/**
 * The two addresses that preparing a product needs, read anew at each call because the prefix
 * comes from a getter.
 */
const siteOf = ({ state, getters }: Store) => ({
  baseUrl: state.config.baseUrl,
  prefixUrl: getters['geo/getPrefixUrl'],
})

interface ListQuery {
  categoryIds: (number | string)[]
  isHideOutOfStock?: boolean
  /**
   * Left out, it is sent as an empty object, so the server gets no filters.
   */
  filters?: FilterChoice
  /** Offset of the first product. */
  from?: number
  /** How many at most; a page of them if left out. */
  size?: number
  sort?: string
  searchText?: string
  priorityProducts?: string[]
  virtualRuleQuery?: string
}

/**
 * Loads a page of a listing; with `append` it joins the pages before it. A failure leaves the listing as it was. Gives
 * true when the products came, false when they did not, and nothing once another listing was asked for.
 */
export async function fetchCatalogProductList(
  store: Store,
  { append = false, ...query }: ListQuery & { append?: boolean },
) {
  const { state, commit } = store
  const joined = state.product.list
  // A further page belongs to the very list object it was asked for. Loading or resetting a
  // listing replaces that object, so a late page is dropped, and of two pages requested at once
  // only the first to arrive is added. Swapping a colour changes just `items` inside the object,
  // so it does not stop a page on its way.
  const isNewest = append ? () => state.product.list === joined : newestOnly(state, 'listing')
  try {
    // The query is spread over the defaults, so a field the caller passes wins, even when its
    // value is undefined; leave the key out to get the default. The city is set after the query
    // and cannot be overridden by it.
    const reply = await getEsTaskClient().post<ProductListReply>(
      productEndpoints.fetchCatalogProductList,
      {
        filters: {},
        isHideOutOfStock: true,
        from: 0,
        size: state.config.productsPerPage,
        sort: '',
        searchText: '',
        priorityProducts: [],
        virtualRuleQuery: '',
        ...query,
        cityId: getCurrentCityId(),
      },
      { headers: { 'x-manager-id': state.configs.managerId } },
    )
    const products = productsOf(reply)
    // Only an answer without a list ends here. A listing with no products goes on and is stored as
    // empty.
    if (!products) throw new Error(`Invalid result = ${JSON.stringify(reply)}`)
    // This has to stand after the request and before the commit, or products of a listing already
    // left would replace those of the new one.
    if (!isNewest()) return
    const items = prepareTiles(store, products.map(keepListed))
    const list = { start: numberOf(reply.start), total: numberOf(reply.total), items }
    commit('product/product/UPD_PRODUCTS', { products: list, append })
    return true
  } catch (failure) {
    const prefix = 'Ошибка при получении продуктов в каталоге. Ошибка: '
    logFailure(failure, prefix, ['product', 'fetchCatalogProductList'])
    // An outdated failure gives undefined instead of false, so the caller does not report an error
    // for a listing that is no longer wanted.
    if (isNewest()) return false
  }
}

export const resetProductList = ({ commit }: Store) => commit('product/product/CATALOG_RESET_PRODUCT_LIST')

/** Loads what a category recommends. Gives the place of these products among the category's own. */
export async function loadCategoryRecommendationInfo(
  store: Store,
  { recommendationProductList, size = 0 }: { recommendationProductList?: string[]; size?: number },
) {
  const { commit } = store
  try {
    // A category without recommendations must clear those of the category before it; no request is
    // needed for that.
    if (!recommendationProductList?.length) {
      commit('product/product/UPDATE_CATALOG_RECOMMENDATION_PRODUCT', [])
      return 0
    }
    const path = productEndpoints.loadCategoryRecommendationInfo
    const reply = await getEsTaskClient().post<{ productList?: SentList<Product>; index?: number } | null>(path, {
      recommendationProductList,
      size,
    })
    // An answer without `productList` leaves the stored recommendations alone, while an empty list
    // replaces them.
    if (reply?.productList !== undefined) {
      const products = normalizeProducts(reply.productList).map(keepListed)
      commit('product/product/UPDATE_CATALOG_RECOMMENDATION_PRODUCT', prepareProducts({ products, ...siteOf(store) }))
    }
    return numberOf(reply?.index)
  } catch (failure) {
    const prefix = 'Ошибка при получении продуктов из рекомендаций в каталоге. Ошибка: '
    // The failure is not thrown on, so the caller gets undefined in place of an index.
    logFailure(failure, prefix, ['product', 'fetchCategoryRecommendationInfo'])
  }
}

interface ModelChange {
  /** The model that takes the place. */
  productId: number
  /**
   * The id expected at `productIndex`. It is compared when the answer comes, to notice that the
   * listing has changed since.
   */
  changedProductId: number
  /** The place in the listing. */
  productIndex: number
}

/** Puts another colour of a model in its place in the listing. */
export async function fetchNewModelProductInListingById(
  store: Store,
  { productId, changedProductId, productIndex }: ModelChange,
) {
  try {
    const path = `${productEndpoints.fetchNewModelProductInListingById}/${productId}`
    const reply = await getEsTaskClient().get<ItemsReply>(path)
    const product = productsOf(reply)?.find(({ id }) => id === productId)
    // Read after the request, so that the swap is made in the listing as it is now.
    const { items } = store.state.product.list
    // An index past the end gives undefined, which fails the comparison too, so the lines below
    // can count on a tile being there.
    if (!product || items[productIndex]?.id !== changedProductId) return
    const model = prepareProduct({ product, ...siteOf(store), currentTimeStamp: shopTime() })
    // Later spreads win: the new model's fields cover the old tile's, and fields it lacks stay.
    // The two video fields are emptied in between, so the old colour's video remains only if the
    // model brings its own values.
    const place = { ...items[productIndex], videofile_actions: '', is_video_cover: false, ...model }
    // `with` copies the array and changes one place, so the array held in the state is not altered
    // outside a mutation.
    store.commit('product/product/CHANGE_PRODUCT_BY_ID', items.with(productIndex, place))
  } catch (failure) {
    const tag = 'fetchNewModelProductInListingById'
    throw logProductError(failure, 'Ошибка замены модели продукта', tag, { productId })
  }
}

/** Products that complete a look, by the codes of their models. */
export async function fetchCompleteLookProducts(_: Store, relatedProductsIdmfc: string[]) {
  try {
    const question = { relatedProductsIdmfc, cityId: getCurrentCityId() }
    const reply = await getEsTaskClient().post<ItemsReply>(productEndpoints.fetchCompleteLookProducts, question)
    const products = productsOf(reply)
    // An empty list is a valid result here. The products go to the caller and are not stored.
    if (!products) throw new Error('Invalid result')
    return products
  } catch (failure) {
    const prefix = 'Ошибка запроса продуктов для "Заверши образ" в каталоге'
    throw logProductError(failure, prefix, 'fetchCompleteLookProducts')
  }
}

/**
 * One condition of a search: a product's field and the values it is matched against. With
 * `isExclude` the matching products are left out.
 */
interface SearchParam {
  key: 'product_idfmc' | 'category_ids'
  values: (number | string)[]
  isExclude?: boolean
}

/**
 * Shared by the related and the similar products, which differ in conditions, number and fields.
 * Both use the same endpoint, and both get the describing fields on top of their own.
 */
async function searchProducts(searchParams: SearchParam[], size: number, fields: readonly string[]) {
  const question = {
    searchParams,
    size,
    isHideOutOfStock: true,
    cityId: getCurrentCityId(),
    includes: [...fields, ...describingFields],
  }
  const reply = await getEsTaskClient().post<ItemsReply>(productEndpoints.fetchRelatedProducts, question)
  const products = productsOf(reply)
  if (!products) throw new Error('Invalid response data')
  return products
}

/** Loads the products that go with the current one and can be bought. */
export async function fetchRelatedProducts(
  store: Store,
  { currentProductIdfmc, productIdfmcs }: { currentProductIdfmc: string; productIdfmcs: string[] },
) {
  // `resetRelatedProducts` uses the same key, so a reset also makes an answer still on its way
  // outdated.
  const isNewest = newestOnly(store.state, 'related products')
  try {
    const searchParams: SearchParam[] = [
      { key: 'product_idfmc', values: productIdfmcs },
      { key: 'product_idfmc', values: [currentProductIdfmc], isExclude: true },
    ]
    // The number of codes is the limit: five codes ask for at most five products.
    const found = await searchProducts(searchParams, productIdfmcs.length, relatedFields)
    // When nothing is found the stored list stays. When products are found but none can be bought
    // online, an empty list is stored.
    if (!found.length || !isNewest()) return
    const available = found.filter(({ isAvailableOnlinePurchase }) => isAvailableOnlinePurchase)
    const products = prepareTiles(store, available)
    store.commit(
      'product/product/UPD_RELATED_PRODUCTS',
      products.map(product => ({ ...product, sortedAvailableSizes: getSortedAvailableSizes(product) })),
    )
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при получении related продуктов. Ошибка: ')
  }
}

/** Gives a few other products of the category. */
export async function fetchSimilarProducts(
  _: Store,
  { productCategoryId, productIdfmc }: { productCategoryId: number; productIdfmc: string },
): Promise<SimilarProduct[]> {
  try {
    const searchParams: SearchParam[] = [
      { key: 'category_ids', values: [productCategoryId] },
      { key: 'product_idfmc', values: [productIdfmc], isExclude: true },
    ]
    // The `await` matters: without it a rejected search would leave the function past the `catch`
    // and go unlogged.
    return await searchProducts(searchParams, 4, similarFields)
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при получении похожих продуктов. Ошибка: ')
  }
}

/** Gives replacements for an order's products, which are named by the codes of their models and their sizes. */
export async function loadReplacementProductsForOrder(
  _: Store,
  productIdfmcWithSizeLabelMapping: Record<string, string>,
) {
  try {
    const path = productEndpoints.loadReplacementProductsForOrder
    const question = { productIdfmcWithSizeLabelMapping }
    const reply = refuseError(await getEsTaskClient().post<Record<string, SentList<Product>> | null>(path, question))
    const found = Object.entries(reply ?? {})
    // Both null and an empty object end here. A model whose own list is empty still counts as an
    // answer and keeps its key.
    if (!found.length) throw new Error('Не удалось загрузить список дополнительных продуктов')
    return Object.fromEntries(found.map(([idfmc, products]) => [idfmc, normalizeProducts(products)]))
  } catch (failure) {
    const prefix = 'Ошибка загрузки списка дополнительных продуктов'
    throw logProductError(failure, prefix, 'loadReplacementProductsForOrder')
  }
}

/** Gives the path of a product's page, "product/..." */
export async function getProductByBarCode(_: Store, barCode: string) {
  try {
    return await getTaskClient().post<string>(bxProduct.barCode, { barCode }, { isRepeatable: true })
  } catch (failure) {
    throw logProductError(failure, 'Ошибка получения товара по баркоду', 'getProductByBarCode', { barCode })
  }
}
