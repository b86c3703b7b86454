import type { PartialProduct } from '../records/product'
import { setterOf } from '../setterOf'
import type { Store } from '../store'

/** A product in one size, as the storefront tells it for the wishlist. */
export interface WishlistProduct extends PartialProduct {
  canAddToCart?: boolean
  canReserve?: boolean
}

export interface WishlistItem {
  /** Id of the chosen size. */
  product_id: number
  /** The customer's city when it was added. */
  store_id: string
  product: WishlistProduct
  qty: 1
}

export interface WishlistListReply {
  wishlistItems: WishlistItem[]
  categoryList: WishlistCategory[]
  itemsCount: number
  isWishlistRequestDisabled: boolean
}

export interface WishlistCategory {
  id: number
  name: string
}

/** The first entry stands for all categories. */
type ListedCategory = Partial<WishlistCategory> & { name: string; wishlistProductCount?: number; isAll?: boolean }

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
    isIdIncludesInWishlist: (state: WishlistState) => (id: number) =>
      state.items.some(({ product_id }) => product_id === id),
    products: (state: WishlistState) => state.items.map(({ product }) => product),
    isWishlistLoaded: (state: WishlistState) => state.loaded,
    selectedCategoryId: (state: WishlistState) => state.selectedCategoryId,
    currentPageIndex: (state: WishlistState) => state.pageIndex,
    categoryList: (state: WishlistState): ListedCategory[] => [
      { name: 'Все', wishlistProductCount: state.itemsCount || state.items.length, isAll: true },
      ...state.categoryList,
    ],
    /** Tiles on a page: full rows at each width of the window. */
    perPage(_: WishlistState, { getters }: Store) {
      const width = getters['client-device/getWindowWidth']
      if (width > 1830) return 12
      if (width > 1570) return 10
      if (width > 1330) return 12
      return width > 710 && width < 767 ? 8 : 6
    },
  },
  mutations: {
    'wishlist/ADD'(state: WishlistState, { item }: { item: WishlistItem }) {
      if (!state.items.some(({ product_id }) => product_id === item.product_id)) state.items.push({ ...item, qty: 1 })
    },
    'wishlist/DEL'(state: WishlistState, { id }: { id: number }) {
      state.items = state.items.filter(({ product_id }) => product_id !== id)
    },
    'wishlist/DEL_ITEMS'(state: WishlistState, ids: number[]) {
      state.items = state.items.filter(({ product_id }) => !ids.includes(product_id))
    },
    'wishlist/LOAD': set('items'),
    'wishlist/SET_WISHLIST_LOADED': set('loaded'),
    'wishlist/SET_WISHLIST_LOADING': set('isLoading'),
    'wishlist/SET_WISH_CATEGORY_LIST': set('categoryList'),
    'wishlist/SET_CATEGORY_ID_FILTER': set('selectedCategoryId'),
    'wishlist/SET_PAGE_INDEX': set('pageIndex'),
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
