import type { ProductState } from './product'

/**
 * What every page has of the module, and a listing needs to show its products. The rest comes with a product's page, or
 * when an action is first dispatched.
 */
export const productOnEveryPage = {
  isPart: true,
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
    getRecommendationProductList: (state: ProductState) => state.listRecommendation,
  },
}
