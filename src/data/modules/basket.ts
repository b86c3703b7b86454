import type { CartData, CartWarningMessage, CouponInfoForSelectedProducts } from '../records/cart'
import type { Product } from '../records/product'
import { setterOf } from '../setterOf'

/** What the app holds of a cart that is empty or not loaded yet. */
type HeldCart = Partial<CartData> & Pick<CartData, 'items' | 'quote_id'>

interface BasketState {
  isLoading: boolean
  /** The number of products has been loaded once. */
  isShortCartInited: boolean
  /** The last answer of the server. */
  items: HeldCart
  isLoadingCoupon: boolean
  /** Number of pieces. */
  productCount: number
  /** A change is under way. */
  buttonsDisabled: boolean
  warningMessages: CartWarningMessage[]
  recommendationBlock: { title: string; productList: Product[] }
  /** Lines chosen for the next order. */
  monocart: { selectedProductIds: number[] }
  /** Sizes in the cart. */
  productIdsInCart: number[]
  /** In roubles. */
  minOrderSum: number
  couponInfoForSelectedProduct: CouponInfoForSelectedProducts
  /** Delivery rates by city title. */
  deliveryList: Record<string, unknown[]>
  isDeliveryListLoading: boolean
}

export const emptyCart = (): HeldCart => ({
  cart_global_messages: [],
  cart_messages: [],
  items: [],
  max_amount: 0,
  min_amount: 0,
  qty_limit: 0,
  quote_id: 0,
})

const set = setterOf<BasketState>()

const mutations = {
  updIsInitedShortCart: set('isShortCartInited'),
  setButtonsDisable: set('buttonsDisabled'),
  setProductCount: set('productCount'),
  saveItems: set('items'),
  setIsLoading: set('isLoading'),
  updProductIdsInCart: set('productIdsInCart'),
  clearProductIdsInCart(state: BasketState) {
    state.productIdsInCart = []
  },
}

export const basket = {
  state: (): BasketState => ({
    isLoading: true,
    isShortCartInited: false,
    items: emptyCart(),
    isLoadingCoupon: false,
    productCount: 0,
    buttonsDisabled: false,
    warningMessages: [],
    recommendationBlock: { title: '', productList: [] },
    monocart: { selectedProductIds: [] },
    productIdsInCart: [],
    minOrderSum: 3000,
    couponInfoForSelectedProduct: {
      couponCode: '',
      productsInfoForSelectedProducts: [],
      totalsByCoupon: [],
      items: [],
    },
    deliveryList: {},
    isDeliveryListLoading: false,
  }),
  getters: {
    cartIsEmpty: (state: BasketState) => state.productCount === 0,
  },
  mutations,
  actions: () => import('./basket.actions'),
}

declare module '@/data/store' {
  interface Modules {
    basket: typeof basket
  }
}
