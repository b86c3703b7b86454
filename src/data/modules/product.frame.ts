import type { ProductState } from './product'

/** What every page has of the module; getters, mutations and actions come with the pages of products and listings. */
export const productFrame = {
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
}
