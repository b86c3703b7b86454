import { type Application, isServer } from '@/core/application'
import type { CartData, CartWarningMessage, CouponInfoForSelectedProducts } from '../records/cart'
import type { DeliveryRate, Product } from '../records/product'
import { setterOf } from '../setterOf'

/** What the app holds of a cart that is empty or not loaded yet. */
type HeldCart = Partial<CartData> & Pick<CartData, 'items' | 'quote_id'>

export interface BasketState {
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
  deliveryList: Record<string, DeliveryRate[]>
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

export const noCoupon = (): CouponInfoForSelectedProducts => ({
  couponCode: '',
  productsInfoForSelectedProducts: [],
  totalsByCoupon: [],
  items: [],
})

const set = setterOf<BasketState>()

/** What every page needs of the cart: what it holds, and how much that is. */
export const basketFrame = {
  isPart: true,
  setup({ store }: Application) {
    if (isServer) return
    // Another customer, another cart. The cart's and the checkout's own pages load it themselves.
    store.subscribe(({ type, payload }) => {
      const { user, route } = store.state
      if (!type.includes('SET_USER_TOKEN') || !user.local_data_loaded) return
      if (payload && /cart|checkout/.test(route.fullPath)) return
      store.dispatch('basket/fetchItems').catch(() => {}) // it reports its failures itself
    })
  },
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
    couponInfoForSelectedProduct: noCoupon(),
    deliveryList: {},
    isDeliveryListLoading: false,
  }),
  getters: {
    cartIsEmpty: (state: BasketState) => state.productCount === 0,
  },
  mutations: {
    updIsInitedShortCart: set('isShortCartInited'),
    setIsLoading: set('isLoading'),
  },
}
