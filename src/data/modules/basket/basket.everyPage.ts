import { type Application, isServer } from '@/core/application'
import type { CartData, CartWarningMessage, CouponInfoForSelectedProducts } from '../../records/cart'
import type { DeliveryRate, Product } from '../../records/product'
import { setterOf } from '../../setterOf'
import { lazyActions } from '../../store'

export interface BasketState {
  isLoading: boolean
  /** The number of products has been loaded once. */
  isShortCartInited: boolean
  /** The last answer of the server. */
  items: CartData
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
  /** The customer's coupon, until they remove it or have ordered with it: the cart's page begins with it. */
  keptCoupon: string
  /** Delivery rates by city title. */
  deliveryList: Record<string, DeliveryRate[]>
  isDeliveryListLoading: boolean
}

const emptyCart = (): CartData => ({
  quote_id: 0,
  items: [],
  items_qty: 0,
  min_amount: 0,
  max_amount: 0,
  qty_limit: 0,
  cart_messages: [],
  global_messages: [],
  checkout_messages: [],
  errors: [],
  can_process_to_checkout: false,
  is_enabled_quote_recommendation_block: false,
})

export const noCoupon = (): CouponInfoForSelectedProducts => ({
  couponCode: '',
  productsInfoForSelectedProducts: [],
  totalsByCoupon: [],
  items: [],
})

/** A cart without lines, and without anything that belonged to them. */
const noLines = () => ({
  items: emptyCart(),
  productCount: 0,
  productIdsInCart: [],
  warningMessages: [],
  monocart: { selectedProductIds: [] },
  couponInfoForSelectedProduct: noCoupon(),
  keptCoupon: '',
})

const set = setterOf<BasketState>()

/** What every page needs of the cart: how many pieces it holds, and which. */
export const basketOnEveryPage = {
  isPart: true,
  setup({ store }: Application) {
    if (isServer) return
    // Another customer, another cart. The cart's and the checkout's own pages load it themselves.
    store.subscribe(({ type, payload }) => {
      const { user, route } = store.state
      if (!type.includes('SET_USER_TOKEN') || !user.local_data_loaded) return
      if (payload && /cart|checkout/.test(route.fullPath)) return
      store.dispatch('basket/fetchItems')
    })
  },
  state: (): BasketState => ({
    isLoading: true,
    isShortCartInited: false,
    ...noLines(),
    isLoadingCoupon: false,
    buttonsDisabled: false,
    recommendationBlock: { title: '', productList: [] },
    minOrderSum: 3000,
    deliveryList: {},
    isDeliveryListLoading: false,
  }),
  getters: {
    cartIsEmpty: (state: BasketState) => state.productCount === 0,
  },
  mutations: {
    updIsInitedShortCart: set('isShortCartInited'),
    setIsLoading: set('isLoading'),
    setButtonsDisable: set('buttonsDisabled'),
    setProductCount: set('productCount'),
    updProductIdsInCart: set('productIdsInCart'),
    keepCoupon: set('keptCoupon'),
    EMPTY(state: BasketState) {
      Object.assign(state, noLines())
      state.recommendationBlock.productList = []
    },
  },
  actions: lazyActions(
    () => import('./basket.count'),
    'sync',
    'fetchShortCartInfo',
    'setEmptyCart',
    'updIsInitedShortCart',
  ),
}
