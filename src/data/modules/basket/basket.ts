import type { CartItemData } from '../../records/cart'
import type { Product } from '../../records/product'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'
import { type BasketState, basketOnEveryPage } from './basket.everyPage'
import { cartTotals, type SummaryRow, selectionTotals, sumDiscounts, sumOf } from './cartTotals'

const set = setterOf<BasketState>()

/**
 * The lines, with a coupon's prices where it was asked for a line in this quantity. Its answer names sizes, not lines:
 * lines of one size share the sums.
 */
function productsInCart({ items: { items }, couponInfoForSelectedProduct: coupon }: BasketState): CartItemData[] {
  if (!coupon.couponCode) return items
  const covered = new Map(coupon.productsInfoForSelectedProducts.map(({ item_id, qty }) => [item_id, qty]))
  return items.map(line => {
    const isSameSize = ({ product_id }: { product_id: number }) => product_id === line.product_id
    const recalculated = coupon.items.filter(isSameSize)
    if (!recalculated.length || covered.get(line.item_id) !== line.qty) return line
    const share = line.qty / sumOf(items.filter(isSameSize).map(({ item_id }) => covered.get(item_id) ?? 0))
    return {
      ...line,
      discount_info: sumDiscounts(recalculated).map(info => ({ ...info, amount: info.amount * share })),
      row_total_with_discount: sumOf(recalculated.map(item => item.row_total_with_discount)) * share,
    }
  })
}

const quantities = ({ items }: BasketState): Record<string, number> =>
  Object.fromEntries(items.items.map(({ item_id, qty }) => [item_id, qty]))

const isSelected = ({ monocart }: BasketState, { item_id }: CartItemData) =>
  monocart.selectedProductIds.includes(item_id)

/** The whole module; `basketOnEveryPage` is there on every page. */
export const basket = {
  state: basketOnEveryPage.state,
  getters: {
    ...basketOnEveryPage.getters,
    cart: (state: BasketState) => ({ ...state.items, items: productsInCart(state) }),
    productsInCart,
    availableToChoseProductList: (state: BasketState) => productsInCart(state).filter(({ error }) => !error),
    notAvailableToChoseProductList: (state: BasketState) => productsInCart(state).filter(({ error }) => error),
    selectedProductIds: (state: BasketState) => state.monocart.selectedProductIds,
    /** What the next order is made of: the chosen lines, or all that can be ordered. */
    selectedList: (state: BasketState, { getters }: Store): CartItemData[] =>
      state.monocart.selectedProductIds.length
        ? getters['basket/productsInCart'].filter(line => isSelected(state, line))
        : getters['basket/availableToChoseProductList'],
    selectedProductsQty: (state: BasketState) =>
      state.items.items.reduce((sum, line) => sum + (isSelected(state, line) ? line.qty : 0), 0),
    productIdCartItemsToQtyMapping: quantities,
    getWarningMessages: (state: BasketState) => state.warningMessages,
    /** Rows of the summary, made from the server's totals. */
    getTotals: () => cartTotals,
    /** The same rows for the chosen lines alone. */
    getMonocartTotals: (_: BasketState, { getters }: Store): SummaryRow[] =>
      selectionTotals(getters['basket/selectedList']),
    couponApplied: (state: BasketState) => state.couponInfoForSelectedProduct.couponCode,
    getTotalsByCouponCartForSelectedProducts: ({ couponInfoForSelectedProduct: coupon }: BasketState) =>
      coupon.couponCode ? coupon.totalsByCoupon : [],
    /** False when lines or quantities have changed since the coupon was applied. */
    isEqualSelectedProductsToCouponInfoProducts(state: BasketState) {
      const { couponCode, productsInfoForSelectedProducts: covered } = state.couponInfoForSelectedProduct
      const { selectedProductIds } = state.monocart
      const now = quantities(state)
      return (
        !couponCode ||
        (selectedProductIds.length === covered.length &&
          selectedProductIds.every(id => covered.some(({ item_id, qty }) => item_id === id && qty && qty === now[id])))
      )
    },
  },
  mutations: {
    ...basketOnEveryPage.mutations,
    setSelectedProductIds(state: BasketState, ids: number[]) {
      state.monocart.selectedProductIds = ids
    },
    saveItems: set('items'),
    clearProductIdsInCart(state: BasketState) {
      state.productIdsInCart = []
    },
    setWarningMessage: set('warningMessages'),
    updateDeliveryList(state: BasketState, rates: BasketState['deliveryList']) {
      Object.assign(state.deliveryList, rates)
    },
    setLoadingDeliveryList: set('isDeliveryListLoading'),
    setQuoteRecommendationTitle(state: BasketState, title: string) {
      state.recommendationBlock.title = title
    },
    setQuoteRecommendationProducts(state: BasketState, products: Product[]) {
      state.recommendationBlock.productList = products
    },
    updCouponLoadingStatus: set('isLoadingCoupon'),
    updateCouponInfoBySelectedProducts: set('couponInfoForSelectedProduct'),
  },
  /** One file for each subject. */
  actions: {
    ...basketOnEveryPage.actions,
    ...lazyActions(
      () => import('./basket.lines'),
      'fetchItems',
      'addItem',
      'addItems',
      'removeItem',
      'changeQty',
      'clear',
      'updateMonocart',
      'setSettings',
      'updateMonocartInfo',
      'updProductIdsInCart',
      'clearProductIdsInCart',
      'setButtonsDisable',
    ),
    ...lazyActions(
      () => import('./basket.coupons'),
      'applyCartCouponForSelectedProducts',
      'clearCartCouponForSelectedProducts',
      'applyCoupon',
      'deleteCoupon',
    ),
    ...lazyActions(
      () => import('./basket.services'),
      'loadQuoteRecommendationProducts',
      'getShippingRatesCart',
      'reserveProduct',
      'sendPurchase',
    ),
  },
}

declare module '../../store' {
  interface Modules {
    basket: typeof basket
  }
}
