import type { RouteLocationNormalized } from 'vue-router'
import { perfMarkEnd, perfMarkStart, perfTrackExternal } from '@/analytics/trackers'
import { isServer, type RenderContext } from '@/core/application'
import { atMost } from '@/core/atMost'
import { failureText } from '@/core/failureText'
import { isEqual } from '@/core/isEqual'
import { newestOnly, stillNewest } from '@/core/newestOnly'
import { optional } from '@/core/optional'
import { productSpecificationAttributeCodes } from '@/data/endpoints/productEndpoints'
import { logToElk } from '@/data/log/logToElk'
import { getProductGallery } from '@/data/products/getProductGallery'
import type { Product } from '@/data/records/product'
import type { Store } from '@/data/store'
import { readKeptSize } from './keptSize'
import { loadFirstLook, needProductModules } from './page/lateBlocks'
import { redirectToSisterSiteIfNeeded } from './sisterShop'

interface PageRequest {
  store: Store
  route: RouteLocationNormalized
  context?: RenderContext
  openNow: () => void
}

/**
 * The label of the size to begin with. If nothing names one, the size before stays, also for another colour of the
 * model.
 */
function findAskedSize({ state, getters }: Store, route: RouteLocationNormalized) {
  const { current } = state.product
  const isSameModel = [current, ...(current?.models ?? [])].some(model => model?.url_key === route.params.url_key)
  const sizeBefore = isSameModel ? getters['product/chosenSize']?.labelSize : undefined
  return String(readKeptSize(route) ?? route.query.size ?? sizeBefore ?? '')
}

/** Whether the store still has this page. The cart's dialog puts products there, too, but without pictures. */
function isPageHeld({ state: { product }, getters }: Store, url_key: string, sizeLabel: string) {
  const { current, productGallery } = product
  return (
    current?.url_key === url_key &&
    getters['product/chosenSize']?.labelSize === sizeLabel &&
    isEqual(productGallery[0], getProductGallery(current)[0])
  )
}

/** Loads a product's page. Only the last page asked for counts: an earlier one changes nothing any more. */
export async function loadProductPage(request: PageRequest) {
  const { store, route, openNow } = request
  const { state, getters, commit, dispatch } = store
  const url_key = String(route.params.url_key)
  const startTime = Date.now()
  const isNewest = newestOnly(state, 'product page')
  // Coming back from the cart, customers find the page as they left it. What has changed since is loaded meanwhile.
  const sizeLabel = findAskedSize(store, route)
  const isHeld = isPageHeld(store, url_key, sizeLabel)
  const isSizeChosen = isHeld || !!readKeptSize(route)
  if (!isServer) perfMarkStart({ key: 'productPageAsyncData' })
  try {
    const asked = findProduct(request, url_key)
    asked.catch(() => {}) // awaited below, once the code has loaded: the store still belongs to the page before
    await (isServer ? needProductModules(store) : loadFirstLook(store))
    if (!isHeld) {
      if (!isServer && state.product.previewProduct?.url_key !== url_key) await preparePreview(store, asked)
      if (!isNewest()) return
      commit('ui/productLoading', true)
      commit('ui/setBottomTabsState', false)
      dispatch('product/resetCurrentProduct')
      dispatch('product/resetRelatedProducts')
      dispatch('reviews/resetReviewsList')
    }
    openNow()

    const originalProduct = await asked
    if (!originalProduct || !isNewest()) return
    commit('product/product/SET_PRODUCT_ORIGINAL', originalProduct)
    // What customers chose on this page stays, even if it is left in shops only.
    const chosen = originalProduct.configurable_children.find(size => size.product_size_simple === sizeLabel)
    const selectSize = isSizeChosen && chosen ? chosen.product_size : getters['product/availableProductSize'](sizeLabel)
    if (!selectSize) throw new Error('PRODUCT not found size available for buy')

    // Begins first, since the price depends on it.
    const size = dispatch('product/setupProduct', { selectSize })
    const gallery = dispatch('product/setProductGallery', { product: originalProduct })
    await Promise.all([size, gallery, ...besides(store, originalProduct, size, isNewest)])
    if (!isServer && isNewest()) {
      perfMarkEnd({ key: 'productPageAsyncData' })
      perfTrackExternal({ name: 'productPageAsyncDataByDate', startTime })
    }
  } catch (failure) {
    if (!isNewest()) return
    const error = failureText(failure)
    const message = 'Ошибка при переходе на страницу продукта'
    logToElk({ type: 'error', tags: ['product', 'asyncData'], message, body: { error, url_key } })
    if (isHeld) return
    throw new Error(error, { cause: failure })
  } finally {
    if (isNewest()) {
      dispatch('product/resetPreviewProduct')
      commit('ui/productLoading', false)
    }
  }
}

/** Customers who come without a tile have no picture to show first: waits a moment for the product itself. */
async function preparePreview({ dispatch }: Store, asked: Promise<Product | undefined>) {
  await dispatch('product/resetPreviewProduct')
  const product = await atMost(1000, asked)
  if (product) await dispatch('product/setupPreviewProduct', { product, width: 0, height: 0 })
}

/** Undefined on the server if the product belongs to the sister shop, where the customer is sent. */
async function findProduct({ store, route, context }: PageRequest, url_key: string) {
  if (await redirectToSisterSiteIfNeeded({ store, url_key, path: route.fullPath, context })) {
    if (isServer) return
    throw new Error('The sister shop did not open')
  }
  return store.dispatch('product/fetchOriginalProduct', { url_key })
}

/** Loads what a page from the server lacks because it came too late. */
export async function loadMissingBlocks(store: Store) {
  const product = store.state.product.current
  if (product) await Promise.all(besides(store, product, Promise.resolve(), stillNewest(store.state, 'product page')))
}

/** What the page can do without; some blocks say themselves that they are missing. */
function besides(
  { state, getters, dispatch }: Store,
  originalProduct: Product,
  size: Promise<unknown>,
  isNewest: () => boolean,
) {
  const { id, product_articule, product_idfmc, related_products_idmfc: related = [] } = originalProduct
  const { breadcrumbs, relatedProducts } = state.product
  const seoText = getters['configs/getSeoConfigByCode']

  async function describePage() {
    await Promise.allSettled([
      preloadProductAttributes(dispatch),
      seoText('design', 'design/head/default_description', 1) ||
        dispatch('configs/loadConfigs', { key: 'design', size: 400 }),
      seoText('general', 'general/store_information/phone', 1) ||
        dispatch('configs/loadConfigs', { key: 'general', size: 200 }),
    ])
    await size
    if (isNewest()) await dispatch('product/setupProductMetaInfo')
  }

  return [
    optional(describePage),
    optional(async () => {
      if (!breadcrumbs.length) await dispatch('product/fetchProductBreadcrumbs', { originalProduct })
    }),
    optional(async () => {
      if (state.reviews!.generalInfo.count) return
      await dispatch('reviews/loadReviewsList', { productId: id, productArticule: product_articule })
    }),
    optional(async () => {
      if (!related.length || relatedProducts.length) return
      const query = { currentProductIdfmc: product_idfmc, productIdfmcs: related }
      await dispatch('product/fetchRelatedProducts', query)
    }),
    optional(async () => {
      if (getters['configs/getConfigByKey']('admissionCollections')) return
      await dispatch('configs/loadConfigs', { key: 'admissionCollections' })
    }),
    optional(async () => {
      if (state.config.podeliWidget) await dispatch('podeli-widget/fetchStatePodeliWidgetMini')
    }),
  ]
}

/** The names of the attributes among the product's characteristics. */
async function preloadProductAttributes(dispatch: Store['dispatch']) {
  await dispatch('attribute/fetchAttributeList', { filterValues: [...productSpecificationAttributeCodes] })
  await dispatch('attribute/initManufacturerAttributeOptionsMapping')
}
