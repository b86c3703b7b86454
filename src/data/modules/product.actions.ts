/*
 * Loads pages of a product listing into the store and prepares the preview that a product page
 * shows at first. It also passes on the actions of the product history, so that they can be
 * reached from here. The two actions treat failures differently: the listing only logs them, while
 * the preview throws to its caller.
 */
import { newestOnly } from '@/core/newestOnly'
import { getEsTaskClient } from '../clients/client'
import { productEndpoints } from '../endpoints/productEndpoints'
import { getCurrentCityId } from '../getCurrentCityId'
import { logFailure } from '../logFailure'
import { getProductGallery } from '../products/getProductGallery'
import type { PreparedTileProduct } from '../products/prepareProduct'
import { prepareProducts } from '../products/prepareProduct'
import type { FilterEntry } from '../records/category'
import type { ProductListReply } from '../records/product'
import type { Store } from '../store'

export {
  clearLocalProductHistoryBeforeLogout,
  getProductsHistoryFromServer,
  updateProductsHistoryAtServer,
} from './productHistory'

interface ListQuery {
  categoryIds: number[]
  isHideOutOfStock?: boolean
  filters?: Record<string, FilterEntry>
  /** Offset of the first product. */
  from?: number
  sort?: string
  searchText?: string
  priorityProducts?: string[]
  virtualRuleQuery?: string
}

/** Loads a page of a listing; with `append` it joins the pages before it. A failure leaves the listing as it was. */
export async function fetchCatalogProductList(
  { state, getters, commit }: Store,
  { append = false, ...query }: ListQuery & { append?: boolean },
) {
  const { productsPerPage, baseUrl } = state.config
  // Taken before the request, so that the answer can be dropped if a newer listing request has
  // started meanwhile.
  const isNewest = newestOnly(state, 'listing')
  try {
    // The defaults stand before the query, so the caller's fields replace them, even with an
    // explicit undefined. City and size stand after it and cannot be replaced. As from counts
    // products, not pages, the third page of 20 products starts at 40.
    const reply = await getEsTaskClient().post<ProductListReply>(
      productEndpoints.fetchCatalogProductList,
      {
        filters: {},
        isHideOutOfStock: true,
        from: 0,
        sort: '',
        searchText: '',
        priorityProducts: [],
        virtualRuleQuery: '',
        ...query,
        cityId: getCurrentCityId(),
        size: productsPerPage,
      },
      { headers: { 'x-manager-id': state.configs.managerId } },
    )
    // A reply without items ends in the catch below and is logged, even when a newer request has
    // overtaken it.
    if (!reply?.items) throw new Error(`Invalid result = ${JSON.stringify(reply)}`)
    if (!isNewest()) return
    const items = prepareProducts({ products: reply.items, baseUrl, prefixUrl: getters['geo/getPrefixUrl'] })
    commit('product/product/UPD_PRODUCTS', { products: { ...reply, items }, append })
  } catch (failure) {
    const prefix = 'Ошибка при получении продуктов в каталоге. Ошибка: '
    logFailure(failure, prefix, ['product', 'fetchCatalogProductList'])
  }
}

/** What the product page shows of a tile until it has loaded: the picture in the tile's size comes from the cache. */
export function setupPreviewProduct(
  { commit }: Store,
  { product, width, height }: { product: PreparedTileProduct; width: number; height: number },
) {
  try {
    const gallery = getProductGallery(product)
    // A gallery with a single picture gets a placeholder as its second entry; an empty one gets
    // just the placeholder.
    if (gallery.length < 2) gallery.push({ image: '/catalog/product/no_selection', type: 'image' })
    commit('product/product/SET_PREVIEW_PRODUCT', product)
    commit('product/product/SET_PREVIEW_PRODUCT_GALLERY', gallery)
    commit('product/product/SET_PREVIEW_PRODUCT_GALLERY_SIZES', { width, height })
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при сетапе превью продукта. Ошибка: ')
  }
}
