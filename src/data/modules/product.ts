import type { GalleryItem } from '../products/getProductGallery'
import type { PreparedProduct } from '../products/prepareProduct'
import type { DiscountLine, Product, ProductBreadcrumb } from '../records/product'
import { setterOf } from '../setterOf'

/** A product in the list of those that the customer looked at. */
export interface ProductHistoryEntry {
  /** Code of the model. */
  idfmc: string
  /** "YYYY-MM-DD HH:MM:SS" */
  visit_date: string
}

interface ProductList {
  /** Offset of the first product. */
  start: number
  /** Products of the whole listing. */
  total: number
  items: PreparedProduct[]
}

interface ProductSize {
  labelSize: string
  valueSize: number
  qty: number
  sizeAvailableForOnlineBuy: boolean
  sizeAvailableForOfflineBuyInStore: boolean
  shopSourceCodesForReservation: string[]
  socialProffStockLabel: string
  childId: number
}

interface ProductState {
  breadcrumbs: ProductBreadcrumb[]
  /** The page's product with the chosen size laid over it. */
  current: Product | null
  currentProductSizes: ProductSize[]
  /** The listing shown. */
  list: ProductList
  /** The page's product as it was loaded. */
  originalProduct: Product | null
  relatedProducts: PreparedProduct[]
  productGallery: GalleryItem[]
  /** What the product page shows of the tile that led to it, until it has loaded. */
  previewProduct: PreparedProduct | null
  previewProductGallery: GalleryItem[]
  previewProductGallerySizes: { width: number; height: number }
  admissionData: { title: string; message: string; success: boolean }
  /** By city title. */
  deliveryList: Record<string, { deliveryListWithoutVlPickup: object[]; minDeviveryDay: number }>
  segmentPersonaDiscount: { total_amount: number; discount_info: DiscountLine[] } | null
  calculatedFinallyPriceProductByBonuses: {
    idmfc: string
    price: number
    amount: number
    price_after_bonuses: number
  } | null
  isFinalToPayPriceCalculated: boolean
  /** The server keeps the list of viewed products too. */
  isProductsHistoryReqEnabled: boolean
  /** How many viewed products are shown. */
  productHistoryLength: number
  /** The list as the server knows it. */
  sendedHistoryProducts: ProductHistoryEntry[]
  isShowDiscountAsIndividualPrice: boolean
  listRecommendation: PreparedProduct[]
  isNeedOpenReserveModal: boolean
  metaInfo: { metaTitle: string; metaDescription: string }
}

const set = setterOf<ProductState>()

export const product = {
  state: (): ProductState => ({
    breadcrumbs: [],
    current: null,
    currentProductSizes: [],
    list: { start: 0, total: 0, items: [] },
    originalProduct: null,
    relatedProducts: [],
    productGallery: [],
    previewProduct: null,
    previewProductGallery: [],
    previewProductGallerySizes: { width: 0, height: 0 },
    admissionData: { title: '', message: '', success: false },
    deliveryList: {},
    segmentPersonaDiscount: null,
    calculatedFinallyPriceProductByBonuses: null,
    isFinalToPayPriceCalculated: false,
    isProductsHistoryReqEnabled: false,
    productHistoryLength: 20,
    sendedHistoryProducts: [],
    isShowDiscountAsIndividualPrice: false,
    listRecommendation: [],
    isNeedOpenReserveModal: false,
    metaInfo: { metaTitle: '', metaDescription: '' },
  }),
  getters: {
    getProductListItems: (state: ProductState) => state.list.items,
    getProductListTotal: (state: ProductState) => state.list.total,
    previewProduct: (state: ProductState) => state.previewProduct,
    previewProductGallery: (state: ProductState) => state.previewProductGallery,
    previewProductGallerySizes: (state: ProductState) => state.previewProductGallerySizes,
  },
  mutations: {
    'product/UPD_PRODUCTS'(state: ProductState, { products, append }: { products: ProductList; append: boolean }) {
      state.list = append ? { ...products, items: [...state.list.items, ...products.items] } : products
    },
    'product/SET_PREVIEW_PRODUCT': set('previewProduct'),
    'product/SET_PREVIEW_PRODUCT_GALLERY': set('previewProductGallery'),
    'product/SET_PREVIEW_PRODUCT_GALLERY_SIZES': set('previewProductGallerySizes'),
    'product/SET_HISTORY_REQUEST_ENABLED': set('isProductsHistoryReqEnabled'),
    'product/SET_SENDED_PRODUCTS_HISTORY': set('sendedHistoryProducts'),
    'product/UPDATE_HISTORY_LENGTH': set('productHistoryLength'),
  },
  actions: () => import('./product.actions'),
}

declare module '@/data/store' {
  interface Modules {
    product: typeof product
  }
}
