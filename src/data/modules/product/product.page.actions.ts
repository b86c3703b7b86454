/*
 * Fills the state behind a product's page. The product is loaded by its address and kept as
 * `originalProduct`; choosing a size then asks for that size's data, lays it over the original and
 * stores the result as `current`, from which the list of sizes is built. The original therefore
 * has to be in the state before a size is chosen. Loading the product, a size or the breadcrumbs
 * each has its own check for late answers, so one kind of request does not outdate another.
 */
import { isServer } from '@/core/application'
import { newestOnly } from '@/core/newestOnly'
import { shopTime } from '@/core/shopTime'
import { normalizeBreadcrumbs } from '../../answers/normalizeBreadcrumbs'
import { normalizeProduct } from '../../answers/normalizeProduct'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient } from '../../clients/client'
import { contentPath } from '../../contentPath'
import { emptyProductText, productEndpoints } from '../../endpoints/productEndpoints'
import { logFailure } from '../../log/logFailure'
import { getProductGallery, getVideoGalleryEntry } from '../../products/getProductGallery'
import { getSortedAvailableSizes } from '../../products/getSortedAvailableSizes'
import { withoutEndedPromotion } from '../../products/productPrice'
import type { ChosenSize, Product, ProductSize } from '../../records/product'
import { isFromSisterShop } from '../../sisterShopVisit'
import type { Store } from '../../store'

const emptySizeText = 'Product setup query returned empty result'

/** Loads the product of an address. A late answer to an older question is returned, but not stored. */
export async function fetchOriginalProduct({ state, commit }: Store, { url_key }: { url_key: string }) {
  const isNewest = newestOnly(state, 'product')
  try {
    const path = productEndpoints.fetchOriginalProduct
    const answer = refuseError(await getEsTaskClient().post<Product | null>(path, { url_key }))
    const product = answer && normalizeProduct(answer)
    // Both a null answer and a product without an id count as not found.
    if (!product?.id) throw new Error(emptyProductText)
    if (isNewest()) commit('product/product/SET_PRODUCT_ORIGINAL', product)
    return product
  } catch (failure) {
    const prefix = 'Ошибка при получении оригинального продукта для страницы. Ошибка: '
    throw logFailure(failure, prefix)
  }
}

interface SizeQuery {
  /** Its `product_size`. */
  selectSize: number
  valueSearch?: string
  needExternalProduct?: boolean
}

/** Price and stock of one size, as they are now. */
export async function loadConfigurableProduct(
  _: Store,
  { selectSize, valueSearch = '', needExternalProduct = false }: SizeQuery,
) {
  try {
    const size = await getEsTaskClient().post<ChosenSize | null>(
      productEndpoints.loadConfigurableProduct,
      { key: 'url_key', value: valueSearch, selectSize, needExternalProduct },
      { memoryCacheTimeout: 0 },
    )
    // `refuseError` sees the answer first. After it, null and an object without fields are treated
    // alike, which is why `size` cannot be null below.
    if (!Object.keys(refuseError(size) ?? {}).length) throw new Error(emptySizeText)
    return size!
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при загрузке выбранного продукта. Ошибка: ')
  }
}

/** Chooses a size of the loaded product. Of several choices only the last counts. */
export async function setupProduct(store: Store, { selectSize }: { selectSize: number }) {
  const { state, commit } = store
  const isNewest = newestOnly(state, 'size of the product')
  // Taken before the request, so the size is laid over the product it was asked for. Without a
  // loaded product nothing is requested.
  const product = state.product.originalProduct
  if (!product) return
  try {
    const size = await loadConfigurableProduct(store, { selectSize, valueSearch: product.url_key })
    if (!isNewest()) return
    // The size's own measurement goes first; an empty one falls back to that of the product.
    const chosen = product.configurable_children.find(({ product_size }) => product_size === selectSize)
    const measurement = chosen?.measurement || product.measurement
    // Taken from the product before the size is laid over it. Like the name, the measurement and
    // the quantity of 1, it is set after the spread, so the size's answer cannot replace it.
    const sortedAvailableSizes = getSortedAvailableSizes(product)
    // Fields that the size's answer lacks stay as the product has them.
    const current = {
      ...normalizeProduct({ ...product, ...size }),
      name: product.name,
      measurement,
      qty: 1,
      sortedAvailableSizes,
    }
    commit('product/product/SET_PRODUCT_CURRENT', withoutEndedPromotion(current, shopTime()))
    // Has to follow the commit, because it reads the sizes from `current`.
    initProductSizes(store)
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при сетапе продукта. Ошибка: ')
  }
}

export function initProductSizes({ state, commit }: Store) {
  // Without a current product the list of sizes becomes empty.
  const { configurable_children = [], social_proof } = state.product.current ?? {}
  const sizes = configurable_children
    .filter(({ id, product_size, product_size_simple }) => id && product_size && product_size_simple)
    .map((child): ProductSize => {
      // A size with no stock entry is still listed, with a quantity of 0 and no label.
      const stock = social_proof?.product_on_stocks_qty.find(({ entity_id }) => entity_id === child.id)
      return {
        labelSize: child.product_size_simple,
        valueSize: child.product_size,
        qty: stock?.qty ?? 0,
        sizeAvailableForOnlineBuy: !!child.childAvailableForOnlineBuy,
        sizeAvailableForOfflineBuyInStore: !!child.isChildOnlyInOfflineStore,
        shopSourceCodesForReservation: child.shopSourceCodesForReservation,
        socialProffStockLabel: stock?.label ?? '',
        measurement: child.measurement,
        childId: child.id,
      }
    })
  // "42.5" ranks as 42.5 and "40/42" as 40. Sizes in letters, such as "M", rank 0: they come
  // before the numbers and keep their order among themselves.
  const rank = ({ labelSize }: ProductSize) => Number.parseFloat(labelSize) || 0
  commit(
    'product/product/UPD_PRODUCT_SIZES',
    sizes.sort((a, b) => rank(a) - rank(b)),
  )
}

export function setProductGallery({ commit }: Store, { product }: { product: Product }) {
  const video = getVideoGalleryEntry(product)
  // The video, if there is one, comes after the pictures.
  commit('product/product/SET_PRODUCT_GALLERY', [...getProductGallery(product), ...(video ? [video] : [])])
}

/** Loads the breadcrumbs of the product's category. */
export async function fetchProductBreadcrumbs(
  { state, commit }: Store,
  { originalProduct }: { originalProduct: Product },
) {
  const isNewest = newestOnly(state, 'crumbs of the product')
  try {
    const question = { categoryId: originalProduct.category_id }
    const path = productEndpoints.fetchProductBreadcrumbs
    const crumbs = normalizeBreadcrumbs(refuseError(await getEsTaskClient().post(path, question)))
    // No crumbs at all is a failure, so the stored ones are not replaced by an empty list.
    if (!crumbs.length) throw new Error('Invalid data')
    if (isNewest()) commit('product/product/UPD_PRODUCT_BREADCRUMBS', crumbs)
    return crumbs
  } catch (failure) {
    const prefix = 'Ошибка при получении хлебных крошек для страницы продукта. Ошибка: '
    throw logFailure(failure, prefix)
  }
}

export async function setupProductMetaInfo({ commit }: Store) {
  // Imported on demand, so the generator's code loads only when a page needs its title and
  // description.
  const { ProductMetaInfoGenerator } = await import('../../products/ProductMetaInfoGenerator')
  const generator = new ProductMetaInfoGenerator()
  commit('product/product/UPD_PRODUCT_META_INFO', {
    metaTitle: generator.generateMetaTitle(),
    metaDescription: generator.generateMetaDescription(),
  })
}

/** Whether the sister shop shows the product. One that both have opens there for customers who came from there. */
export async function checkIsNeedRedirect(_: Store, { url_key }: { url_key: string }) {
  try {
    const path = contentPath('/es/product-site-type/{{value}}', '', url_key)
    const site = (await getEsTaskClient().get<{ site?: string } | null>(path))?.site
    // "kv" gives true anywhere. "cross" can give it only in the browser: `isServer` is checked
    // first, so the customer's origin is not asked for on the server. Any other or missing value
    // gives false.
    return site === 'kv' || (site === 'cross' && !isServer && isFromSisterShop())
  } catch (failure) {
    const prefix = 'Ошибка при проверке на возможность редирект на KV :: '
    throw logFailure(failure, prefix, ['product', 'checkIsNeedRedirect'])
  }
}
