/*
 * Keeps the state of one opened product and derives from it what a page shows: its sizes, what can
 * be done with it and what it costs. Loading, pricing and service actions are imported on first
 * use and write their results through the mutations here; resets and flags are plain actions that
 * commit at once. For the price, `priceQuestion` gathers product, customer, segment and bonuses,
 * `getProductPrice` turns them into one result, and the other price getters read their figure from
 * it. The segment and bonus answers are held apart from the product and have resets of their own.
 */
import { newestOnly } from '@/core/newestOnly'
import { availableProductSize } from '../../products/availableProductSize'
import { levelDiscounts } from '../../products/levelDiscounts'
import { getProductPrice, type PriceQuestion, type ProductPrice } from '../../products/productPrice'
import type { ProductDeliveryInfo, SegmentPersonalDiscount } from '../../records/product'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'
import type { ProductState } from './product'

/**
 * Builds a mutation that stores its payload under the named key of the state.
 */
const set = setterOf<ProductState>()

/** The part of the module "product" that holds one product: the one on its page, or in the cart's product dialog. */
export const productPage = {
  getters: {
    /** The product with the chosen size. */
    productCurrent: (state: ProductState) => state.current,
    /** The product as it was loaded. */
    originalProduct: (state: ProductState) => state.originalProduct,
    getProductBreadcrumbs: (state: ProductState) => state.breadcrumbs,
    productGallery: (state: ProductState) => state.productGallery,
    productSizes: (state: ProductState) => state.currentProductSizes,
    // The choice is not stored on its own: it is the entry whose `valueSize` equals the current
    // product's `product_size`. Without a match the getter gives null, not undefined.
    chosenSize: ({ current, currentProductSizes }: ProductState) =>
      currentProductSizes.find(({ valueSize }) => valueSize === current?.product_size) ?? null,
    /** The size to begin with, by the label that an address names. */
    availableProductSize:
      ({ originalProduct }: ProductState) =>
      (label?: string) =>
        availableProductSize(originalProduct, label),
    deliveryList: (state: ProductState) => state.deliveryList,
    // A product without social proof, or no product at all, counts as 0 sales.
    socialProofSalesQtyByCoefficient: ({ current }: ProductState) =>
      current?.social_proof?.client_sales_qty.by_coefficient.qty ?? 0,

    // While no product is loaded this flag is false, as are the three below it.
    canAddToCart: ({ current }: ProductState) => !!current?.availableForOnlineBuy,
    /** Left in shops only. */
    isLeftovers: ({ current }: ProductState) => !!current?.onlyOfflineStore,
    showReserveButton: ({ current }: ProductState) => !!current?.availableForReservation,
    isDeliveryAvailable: ({ current }: ProductState) => !!current?.availableForOnlineBuyCourier,

    stretchMark: ({ current }: ProductState) => current?.stretch_mark ?? null,
    // This getter and the next two take different parts of one `levelDiscounts` result, so they
    // agree for the same product and level.
    personalDiscountStretchmark: ({ current }: ProductState, { getters }: Store) =>
      levelDiscounts(current, getters['user/personalDiscountLevel']).personalDiscountStretchmark,
    personalDiscountByDiscountLevel: ({ current }: ProductState, { getters }: Store) =>
      levelDiscounts(current, getters['user/personalDiscountLevel']).personalDiscountByDiscountLevel,
    personalDiscount: ({ current }: ProductState, { getters }: Store) =>
      levelDiscounts(current, getters['user/personalDiscountLevel']).personalDiscount,

    /** What the price depends on; `getDiscountPresentation` takes it too. */
    priceQuestion: (state: ProductState, { getters }: Store): PriceQuestion => ({
      product: state.current,
      level: getters['user/levelLoyaltyProgram'],
      isSignedIn: !!getters['user/getUserToken'],
      segment: state.segmentPersonaDiscount,
      bonuses: state.calculatedFinallyPriceProductByBonuses,
    }),
    /** What the customer pays. The product page may show the price before, beside a strip that tells this one. */
    price: (_: ProductState, { getters }: Store): ProductPrice => getProductPrice(getters['product/priceQuestion']),
    // Bonuses are not taken off here. `fetchPriceToPayForCurrentProduct` sends this amount as the
    // price and later compares it with the stored one, so an amount that moved with the bonuses
    // would make it ask again.
    totalAmountWithDiscount: (_: ProductState, { getters }: Store): number =>
      getters['product/price'].totalAmountWithDiscount,
    /** What trackers hear: never 0. */
    totalAmountWithDiscountAndAvailableBonuses: (_: ProductState, { getters }: Store): number =>
      getters['product/price'].totalAmountWithDiscountAndAvailableBonuses || getters['product/totalAmountWithDiscount'],
    totalDiscount: (_: ProductState, { getters }: Store): number => getters['product/price'].totalDiscount,
    totalDiscountPercent: (_: ProductState, { getters }: Store): number =>
      getters['product/price'].totalDiscountPercent,
  },

  mutations: {
    'product/SET_PRODUCT_ORIGINAL': set('originalProduct'),
    'product/SET_PRODUCT_CURRENT': set('current'),
    'product/RESET_PRODUCT_ORIGINAL'(state: ProductState) {
      // Product, sizes and gallery go in one mutation, so none of them outlives the others.
      // Breadcrumbs and meta information are not touched; `resetCurrentProduct` clears those
      // itself.
      Object.assign(state, { current: null, currentProductSizes: [], originalProduct: null, productGallery: [] })
    },
    'product/UPD_PRODUCT_SIZES': set('currentProductSizes'),
    'product/SET_PRODUCT_GALLERY': set('productGallery'),
    'product/UPD_PRODUCT_BREADCRUMBS': set('breadcrumbs'),
    'product/UPD_PRODUCT_META_INFO': set('metaInfo'),
    'product/UPDATE_ADMISSION_DATA'(state: ProductState, data: Partial<ProductState['admissionData']>) {
      // Merges into the existing object: a key left out keeps its old value, but a key passed as
      // undefined overwrites it.
      Object.assign(state.admissionData, data)
    },
    /** Only one city's rates are held. */
    'product/SET_DELIVERY_LIST'(state: ProductState, { city, ...info }: ProductDeliveryInfo & { city: string }) {
      // The whole map is replaced, not extended. After a look at another city the first one has no
      // entry, so coming back to it leads to a new request.
      state.deliveryList = { [city]: info }
    },
    'product/PERSONAL_DISCOUNT_SEGMENT'(
      state: ProductState,
      { segment }: { segment: (SegmentPersonalDiscount & { childId: number }) | null },
    ) {
      // `childId` names the size that the discount was asked for, so that it isn't applied to
      // another one. Null means no discount.
      state.segmentPersonaDiscount = segment
    },
    'product/UPD_CALCULATED_DATA_FINALLY_PRICE_BY_PRODUCT': set('calculatedFinallyPriceProductByBonuses'),
    'product/UPD_STATUS_FINAL_PRICE_TO_PAY_CALCULATED': set('isFinalToPayPriceCalculated'),
    'product/SET_IS_SHOW_DISCOUNT_AS_INDIVIDUAL_PRICE': set('isShowDiscountAsIndividualPrice'),
    'product/SET_NEED_OPEN_RESERVE_MODAL': set('isNeedOpenReserveModal'),
  },

  actions: {
    ...lazyActions(
      () => import('./product.page.actions'),
      'fetchOriginalProduct',
      'loadConfigurableProduct',
      'setupProduct',
      'initProductSizes',
      'setProductGallery',
      'fetchProductBreadcrumbs',
      'setupProductMetaInfo',
      'checkIsNeedRedirect',
    ),
    // Not lazy: these take effect at once, so that a page changes in one go.
    resetPreviewProduct({ commit }: Store) {
      // The path has "product" twice because the module's name is put before the mutation's own
      // key, which already begins with "product/".
      commit('product/product/SET_PREVIEW_PRODUCT', null)
      commit('product/product/SET_PREVIEW_PRODUCT_GALLERY', [])
    },
    /** Answers that are still under way for the product are dropped. */
    resetCurrentProduct({ state, commit }: Store) {
      // Called only for its effect: registering a newer question makes every earlier one under the
      // same name outdated, so its late answer is not committed. The names must be exactly those
      // that the loading actions use.
      for (const question of ['product', 'size of the product', 'crumbs of the product']) newestOnly(state, question)
      commit('product/product/RESET_PRODUCT_ORIGINAL')
      commit('product/product/UPD_PRODUCT_BREADCRUMBS', [])
      commit('product/product/UPD_PRODUCT_META_INFO', { metaTitle: '', metaDescription: '' })
    },
    // Only sets the flag; it neither starts nor checks a calculation.
    updStatusFinalPriceCalculated: ({ commit }: Store, isCalculated: boolean) =>
      commit('product/product/UPD_STATUS_FINAL_PRICE_TO_PAY_CALCULATED', isCalculated),
    // Takes the segment's discount out of the price without waiting for a request.
    resetPersonalDiscount: ({ commit }: Store) =>
      commit('product/product/PERSONAL_DISCOUNT_SEGMENT', { segment: null }),
    // With nothing stored, the next `fetchPriceToPayForCurrentProduct` can't reuse an answer and
    // asks again, even at an unchanged price.
    resetPriceToPayForCurrentProduct: ({ commit }: Store) =>
      commit('product/product/UPD_CALCULATED_DATA_FINALLY_PRICE_BY_PRODUCT', null),
    setIsShowDiscountAsIndividualPrice: ({ commit }: Store, isIndividual: boolean) =>
      commit('product/product/SET_IS_SHOW_DISCOUNT_AS_INDIVIDUAL_PRICE', isIndividual),
    ...lazyActions(
      () => import('./product.price.actions'),
      'getPersonalDiscountSegment',
      'fetchPriceToPayForCurrentProduct',
      'clearStretchMarkFromProduct',
    ),
    ...lazyActions(
      () => import('./product.services.actions'),
      'fetchProductShippingRates',
      'subscribeToProduct',
      'setNeedOpenReserveModal',
    ),
  },
}
