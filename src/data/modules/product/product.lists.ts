/*
 * Adds to the product module the mutations and actions that change its lists. The requests sit in
 * a separate file that is imported lazily, and their results come back through the mutations here.
 */
import { newestOnly } from '@/core/newestOnly'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'
import type { ProductList, ProductState } from './product'

const set = setterOf<ProductState>()

/** The product module's lists: the listing shown, and products that stand beside others. */
export const productLists = {
  mutations: {
    'product/UPD_PRODUCTS'(state: ProductState, { products, append }: { products: ProductList; append: boolean }) {
      // The counters come from the new page: 40 tiles joined by 40 more from offset 40 give 80
      // items and a `start` of 40.
      state.list = append ? { ...products, items: [...state.list.items, ...products.items] } : products
    },
    'product/CATALOG_RESET_PRODUCT_LIST'(state: ProductState) {
      // The new object also makes a further page still loading for the old list get dropped.
      state.list = { start: 0, total: 0, items: [] }
    },
    'product/CHANGE_PRODUCT_BY_ID'(state: ProductState, items: ProductList['items']) {
      state.list.items = items
    },
    'product/UPDATE_CATALOG_RECOMMENDATION_PRODUCT': set('listRecommendation'),
    'product/UPD_RELATED_PRODUCTS': set('relatedProducts'),
  },
  actions: {
    ...lazyActions(
      () => import('./product.lists.actions'),
      'fetchCatalogProductList',
      'resetProductList',
      'loadCategoryRecommendationInfo',
      'fetchNewModelProductInListingById',
      'fetchCompleteLookProducts',
      'fetchRelatedProducts',
      'fetchSimilarProducts',
      'loadReplacementProductsForOrder',
      'getProductByBarCode',
    ),
    resetRelatedProducts({ state, commit }: Store) {
      // Called only for its effect: a running `fetchRelatedProducts` is no longer the newest and
      // will not refill the list.
      newestOnly(state, 'related products')
      commit('product/product/UPD_RELATED_PRODUCTS', [])
    },
  },
}
