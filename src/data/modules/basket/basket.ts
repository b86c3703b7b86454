/*
 * Puts together the full `basket` store module: the part present on every page, plus the getters
 * and mutations that cart pages need. The state holds the server's lines at prices without the
 * coupon, and the coupon's answer apart from them. `productsInCart` joins the two when read, and
 * only while `isCouponCurrent` finds that they still match, so a changed cart needs no cleaning
 * up. Getters for the cart, the selection and its sums build on that result. The heavier actions
 * are imported by subject through `lazyActions`.
 */
import { roundPrice } from '@/core/roundPrice'
import type { CartItemData } from '../../records/cart'
import type { Product } from '../../records/product'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'
import { type BasketState, basketOnEveryPage } from './basket.everyPage'
import { cartTotals, type SummaryRow, selectionTotals, sumDiscounts, sumOf } from './cartTotals'

const set = setterOf<BasketState>()

const isSelected = ({ monocart }: BasketState, { item_id }: CartItemData) =>
  monocart.selectedProductIds.includes(item_id)

/** The next order is made of the chosen lines, or of all that can be ordered. */
const isToOrder = (state: BasketState, line: CartItemData) =>
  state.monocart.selectedProductIds.length ? isSelected(state, line) : !line.error

/**
 * Whether the coupon counts: it was asked for exactly what would be ordered now, in the same number and at the same
 * price without it.
 */
function isCouponCurrent(state: BasketState) {
  const { couponCode, productsInfoForSelectedProducts: covered } = state.couponInfoForSelectedProduct
  // These are the stored lines, not those of the getter: comparing reduced prices would put the
  // coupon out of force, and the getter itself depends on this answer.
  const lines = state.items.items.filter(line => isToOrder(state, line))
  const isCovered = (line: CartItemData) =>
    covered.some(
      ({ item_id, qty, row_total_with_discount: price }) =>
        item_id === line.item_id && qty === line.qty && price === line.row_total_with_discount,
    )
  // No coupon counts as current. Otherwise equal lengths rule out a covered line that is no longer
  // to be ordered: with two lines covered and one now chosen, 1 is not 2 and the coupon stops
  // counting.
  return !couponCode || (lines.length === covered.length && lines.every(isCovered))
}

/**
 * The lines, with the coupon's prices where it counts. Its answer names sizes, not lines: lines of one size share the
 * sums.
 */
function productsInCart(state: BasketState, { getters }: Store): CartItemData[] {
  const { items } = state.items
  const coupon = state.couponInfoForSelectedProduct
  if (!coupon.couponCode || !getters['basket/isEqualSelectedProductsToCouponInfoProducts']) return items
  // Quantities by line, as the coupon was asked for them; they also tell which lines it covers.
  const covered = new Map(coupon.productsInfoForSelectedProducts.map(({ item_id, qty }) => [item_id, qty]))
  return items.map(line => {
    const isSameSize = ({ product_id }: { product_id: number }) => product_id === line.product_id
    const recalculated = coupon.items.filter(isSameSize)
    // A line that wasn't covered, or whose size the answer leaves out, keeps its plain price.
    if (!recalculated.length || !covered.has(line.item_id)) return line
    // Lines outside the coupon add 0, so they take no part of the sum. With 2 and 1 covered pieces
    // of one size, the shares are 2/3 and 1/3: a sum of 2700 is split into 1800 and 900.
    const share = line.qty / sumOf(items.filter(isSameSize).map(({ item_id }) => covered.get(item_id) ?? 0))
    return {
      ...line,
      discount_info: sumDiscounts(recalculated).map(info => ({ ...info, amount: roundPrice(info.amount * share) })),
      row_total_with_discount: roundPrice(sumOf(recalculated.map(item => item.row_total_with_discount)) * share),
    }
  })
}

/**
 * Quantities by line id, not by product id.
 */
const quantities = ({ items }: BasketState): Record<string, number> =>
  Object.fromEntries(items.items.map(({ item_id, qty }) => [item_id, qty]))

/** The whole module; `basketOnEveryPage` is there on every page. */
export const basket = {
  state: basketOnEveryPage.state,
  getters: {
    ...basketOnEveryPage.getters,
    // `items` comes after the spread, so the lines with the coupon's prices replace the stored
    // ones.
    cart: (state: BasketState, { getters }: Store) => ({ ...state.items, items: getters['basket/productsInCart'] }),
    productsInCart,
    availableToChoseProductList: (_: BasketState, { getters }: Store): CartItemData[] =>
      getters['basket/productsInCart'].filter(({ error }) => !error),
    notAvailableToChoseProductList: (_: BasketState, { getters }: Store): CartItemData[] =>
      getters['basket/productsInCart'].filter(({ error }) => error),
    selectedProductIds: (state: BasketState) => state.monocart.selectedProductIds,
    /** What would be ordered now. */
    selectedList: (state: BasketState, { getters }: Store): CartItemData[] =>
      getters['basket/productsInCart'].filter(line => isToOrder(state, line)),
    // Counts only lines chosen explicitly. With none chosen this is 0, although `selectedList`
    // then holds all lines without an error.
    selectedProductsQty: (state: BasketState) =>
      state.items.items.reduce((sum, line) => sum + (isSelected(state, line) ? line.qty : 0), 0),
    productIdCartItemsToQtyMapping: quantities,
    getWarningMessages: (state: BasketState) => state.warningMessages,
    /** Rows of the summary, made from the server's totals. */
    getTotals: () => cartTotals,
    /** The same rows for the chosen lines alone. */
    getMonocartTotals: (_: BasketState, { getters }: Store): SummaryRow[] =>
      selectionTotals(getters['basket/selectedList']),
    // The code stays here even while the coupon doesn't count, for instance after a quantity has
    // changed; ask `isEqualSelectedProductsToCouponInfoProducts` whether it is in force.
    couponApplied: (state: BasketState) => state.couponInfoForSelectedProduct.couponCode,
    // Empty as soon as the cart departs from what the coupon was asked for, so that outdated sums
    // aren't shown.
    getTotalsByCouponCartForSelectedProducts: (
      { couponInfoForSelectedProduct: coupon }: BasketState,
      { getters }: Store,
    ) => (getters['basket/isEqualSelectedProductsToCouponInfoProducts'] ? coupon.totalsByCoupon : []),
    isEqualSelectedProductsToCouponInfoProducts: isCouponCurrent,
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
    // Merges by city, so rates loaded earlier for other cities stay and `getShippingRatesCart`
    // needn't ask for them again.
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

/**
 * Adds the module to the store's own interface by declaration merging, so its type is derived from
 * the object above and follows its changes.
 */
declare module '../../store' {
  interface Modules {
    basket: typeof basket
  }
}
