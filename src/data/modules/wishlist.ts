import type { Product } from '../records/product'
import { setterOf } from '../setterOf'

export interface WishlistItem {
  /** Id of the chosen size. */
  product_id: number | string
  /** The customer's city when it was added. */
  store_id: string
  product: Product
  qty: 1
}

export interface WishlistCategory {
  id: number
  name: string
}

interface WishlistState {
  isLoading: boolean
  /** The wishlist page has its list. */
  loaded: boolean
  /** What came last: the whole list, or one page for the wishlist page. */
  items: WishlistItem[]
  categoryList: WishlistCategory[]
  /** 0 is all. */
  selectedCategoryId: number
  itemsCount: number
  /** From 0. */
  pageIndex: number
  /** The server can't keep the list now: it stays on the device. */
  isWishlistRequestDisabled: boolean
}

const set = setterOf<WishlistState>()

export const wishlist = {
  state: (): WishlistState => ({
    isLoading: true,
    loaded: false,
    items: [],
    categoryList: [],
    selectedCategoryId: 0,
    itemsCount: 0,
    pageIndex: 0,
    isWishlistRequestDisabled: false,
  }),
  getters: {
    wishlistCount: (state: WishlistState) => state.itemsCount || state.items.length,
  },
  mutations: {
    'wishlist/LOAD': set('items'),
    'wishlist/SET_WISHLIST_LOADED': set('loaded'),
    'wishlist/SET_WISHLIST_LOADING': set('isLoading'),
    'wishlist/SET_WISH_CATEGORY_LIST': set('categoryList'),
    'wishlist/SET_ITEMS_COUNT': set('itemsCount'),
    'wishlist/SET_REQUEST_DISABLED': set('isWishlistRequestDisabled'),
  },
  actions: () => import('./wishlist.actions'),
}

declare module '@/data/store' {
  interface Modules {
    wishlist: typeof wishlist
  }
}
