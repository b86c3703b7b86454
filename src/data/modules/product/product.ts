import type { GalleryItem } from '../../products/getProductGallery'
import type { Prepared } from '../../products/prepareProduct'
import type { AnyTileProduct, ListedProduct, RelatedProduct } from '../../products/tileFields'
import type { Breadcrumb } from '../../records/category'
import type {
  AdmissionData,
  CalculatedPriceByBonuses,
  Product,
  ProductDeliveryInfo,
  ProductMetaInfo,
  ProductSize,
  SegmentPersonalDiscount,
  SizeOption,
} from '../../records/product'
import { setterOf } from '../../setterOf'
import { lazyActions } from '../../store'
import { productOnEveryPage } from './product.everyPage'
import { productLists } from './product.lists'
import { productPage } from './product.page'

/** A product in the list of those that the customer looked at. */
export interface ProductHistoryEntry {
  /** Code of the model. */
  idfmc: string
  /** "YYYY-MM-DD HH:MM:SS" */
  visit_date: string
}

export interface ProductList {
  /** Offset of the first product. */
  start: number
  /** Products of the whole listing. */
  total: number
  items: Prepared<ListedProduct>[]
}

export interface ProductState {
  breadcrumbs: Breadcrumb[]
  /** The page's product with the chosen size laid over it. */
  current: Product | null
  currentProductSizes: ProductSize[]
  /** The listing shown. */
  list: ProductList
  /** The page's product as it was loaded. */
  originalProduct: Product | null
  relatedProducts: (Prepared<RelatedProduct> & { sortedAvailableSizes: SizeOption[] })[]
  productGallery: GalleryItem[]
  /** What the product page shows of the tile that led to it, until it has loaded. */
  previewProduct: AnyTileProduct | null
  previewProductGallery: GalleryItem[]
  previewProductGallerySizes: { width: number; height: number }
  admissionData: AdmissionData
  /** By city title. */
  deliveryList: Record<string, ProductDeliveryInfo>
  /** With the id of the size that it was asked for. */
  segmentPersonaDiscount: (SegmentPersonalDiscount & { childId: number }) | null
  calculatedFinallyPriceProductByBonuses: CalculatedPriceByBonuses | null
  /** The signed-in customer's own price is known, or can't be. */
  isFinalToPayPriceCalculated: boolean
  /** The server keeps the list of viewed products too. */
  isProductsHistoryReqEnabled: boolean
  /** How many viewed products are shown. */
  productHistoryLength: number
  /** The list as the server knows it. */
  sendedHistoryProducts: ProductHistoryEntry[]
  isShowDiscountAsIndividualPrice: boolean
  listRecommendation: Prepared<ListedProduct>[]
  isNeedOpenReserveModal: boolean
  metaInfo: ProductMetaInfo
}

const set = setterOf<ProductState>()

export const product = {
  state: productOnEveryPage.state,
  getters: {
    ...productPage.getters,
    ...productOnEveryPage.getters,
    previewProduct: (state: ProductState) => state.previewProduct,
    previewProductGallery: (state: ProductState) => state.previewProductGallery,
    previewProductGallerySizes: (state: ProductState) => state.previewProductGallerySizes,
  },
  mutations: {
    ...productPage.mutations,
    ...productLists.mutations,
    'product/SET_PREVIEW_PRODUCT': set('previewProduct'),
    'product/SET_PREVIEW_PRODUCT_GALLERY': set('previewProductGallery'),
    'product/SET_PREVIEW_PRODUCT_GALLERY_SIZES': set('previewProductGallerySizes'),
    'product/SET_HISTORY_REQUEST_ENABLED': set('isProductsHistoryReqEnabled'),
    'product/SET_SENDED_PRODUCTS_HISTORY': set('sendedHistoryProducts'),
    'product/UPDATE_HISTORY_LENGTH': set('productHistoryLength'),
  },
  actions: {
    ...productPage.actions,
    ...productLists.actions,
    ...lazyActions(() => import('./product.actions'), 'setupPreviewProduct'),
    ...lazyActions(
      () => import('./product.history'),
      'getLocalStorageProductsHistory',
      'setProductsHistoryToLocalStorage',
      'addProductToLocalStorage',
      'getProductsOfHistory',
      'updateProductsHistoryAtServer',
      'getProductsHistoryFromServer',
      'clearLocalProductHistoryBeforeLogout',
    ),
  },
}

declare module '../../store' {
  interface Modules {
    product: typeof product
  }
}
