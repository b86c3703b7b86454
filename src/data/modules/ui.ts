import { type Application, isServer } from '@/core/application'
import type { CmsRoute } from '../records/content'
import type { MapPoint, ShoppingCenter } from '../records/shoppingCenter'
import { setterOf } from '../setterOf'
import type { Store } from '../store'

/** The closed state of everything that opens by name. */
const closed = {
  activeModalName: '',
  sidebar: false,
  microcart: false,
  wishlist: false,
  searchpanel: false,
  overlay: false,
  isVisibleFiltersModal: false,
}
type Panel = keyof typeof closed
/**
 * The name of a panel, or the function that closes another sheet or guide; nothing if only its own buttons close it.
 */
type Cover = Panel | (() => void) | undefined

interface UiState {
  /** Why the first page could not be shown; 404 shows the page-not-found content. */
  errorStatus: number | null
  /** Above 0 once a navigation has been completed in the browser. */
  errorCount: number
  sidebar: boolean
  microcart: boolean
  wishlist: boolean
  searchpanel: boolean
  /** Something was pressed that opens a dialog, whose script is still loading. */
  overlay: boolean
  /** What lies over the page, the newest last. */
  covers: Cover[]
  /** A navigation is under way. */
  isPageOnItsWay: boolean
  /** Name of the page that was opened last, for screen readers. */
  pageTitle: string
  /** The options of a field are shown. */
  isListOpen: boolean
  /** The full-page loader is shown. */
  loader: boolean
  productLoading: boolean
  catalogLoading: boolean
  window: { scrollTop: number }
  search: { showSearchInput: boolean; queryString: string }
  /** The side menu's open branch: ids of categories. */
  submenu: { depth: number | false; path: number[] }
  /** The map of shops. */
  searchMap: {
    searchText: string
    /** Only shops with an atelier. */
    withStudio: boolean
    chosenPointOnMap: MapPoint | null
    currentShop: ShoppingCenter | null
    isShowCurrentShop: boolean
    /** Codes of the points in view. */
    visiblePointList: string[]
  }
  /** Pages that the server publishes at paths of their own. */
  cms_routes: CmsRoute[]
  previousScrollModalPosition: number
  activeTabkey: string
  modalCompleteLookTitle: string
  isShowBottomTabs: boolean
  isShowInstallBanner: boolean
  isShowEnableNotificationBanner: boolean
  /** The layout whose data was loaded last. */
  lastRenderedLayout: string
  /** The app may find out the customer's city, and offer it. */
  isNeedAutoresolveCity: boolean
  isVisibleFiltersModal: boolean
  /** Empty when no modal is open. */
  activeModalName: string
}

const set = setterOf<UiState>()
const setOnMap =
  <Field extends keyof UiState['searchMap']>(field: Field) =>
  (state: UiState, value: UiState['searchMap'][Field]) => {
    state.searchMap[field] = value
  }
function setCover({ covers }: UiState, cover: Cover, isOpen: boolean) {
  const index = covers.indexOf(cover)
  if (index >= 0) covers.splice(index, 1)
  if (isOpen) covers.push(cover)
}
/** A mutation that opens a panel over all else; without a value it closes it. */
const show =
  <Name extends Panel>(name: Name) =>
  (state: UiState, value?: UiState[Name]) => {
    state[name] = value || (closed[name] as UiState[Name])
    setCover(state, name, !!value)
  }

const mutations = {
  /** Opens the modal of that name; the empty text closes it. */
  setActiveModalName: show('activeModalName'),
  setOverlay: show('overlay'),
  closeOverlay: (state: UiState) => show('overlay')(state),
  setSidebar: show('sidebar'),
  setMicrocart: show('microcart'),
  setWishlist: show('wishlist'),
  setSearchpanel: show('searchpanel'),
  updVisibleStatusFiltersModal: show('isVisibleFiltersModal'),
  closePanel: (state: UiState, name: Panel) => show(name)(state),
  /** For what has no name here: `useCover` tells when it opens and closes. */
  setCover: (state: UiState, { close, isOpen }: { close?: () => void; isOpen: boolean }) =>
    setCover(state, close, isOpen),
  setPageOnItsWay: set('isPageOnItsWay'),
  setPageTitle: set('pageTitle'),
  setListOpen: set('isListOpen'),
  setLoader(state: UiState, value: boolean) {
    state.loader = value === true
  },
  productLoading: set('productLoading'),
  catalogLoading: set('catalogLoading'),

  setShowSearchInput(state: UiState, value: boolean) {
    state.search.showSearchInput = value
  },
  setQueryString(state: UiState, text: string) {
    state.search.queryString = text
  },
  setScrollTop(state: UiState, position: number) {
    state.window.scrollTop = position
  },
  updatePreviusScrollModalPosition: set('previousScrollModalPosition'),
  /** Enters a branch of the side menu; without an id leaves it, once the branch has slid out of view. */
  setSubmenu({ submenu }: UiState, { id, depth }: { id?: number; depth?: number }) {
    if (id) submenu.path.push(id)
    else if (submenu.path.length) setTimeout(() => submenu.path.pop(), 300)
    submenu.depth = submenu.depth ? (depth ?? false) : false
  },

  updateMapSearchText: setOnMap('searchText'),
  updateMapWithStudio: setOnMap('withStudio'),
  setChosenPointOnMap: setOnMap('chosenPointOnMap'),
  setCurrentShop: setOnMap('currentShop'),
  setShowingShopCard: setOnMap('isShowCurrentShop'),
  setVisiblePointList(state: UiState, codes: string[] = []) {
    state.searchMap.visiblePointList = codes
  },
  setActiveTabkey: set('activeTabkey'),

  setModalCompleteLookTitle: set('modalCompleteLookTitle'),
  setBottomTabsState: set('isShowBottomTabs'),
  setShowInstallBanner: set('isShowInstallBanner'),
  setShowEnableNotificationBanner: set('isShowEnableNotificationBanner'),
  setNeedAutoresolveCity: set('isNeedAutoresolveCity'),
  updateLastRenderedLayout: set('lastRenderedLayout'),
  addCmsRoute(state: UiState, route: CmsRoute) {
    state.cms_routes.push(route)
  },
  setErrorStatus: set('errorStatus'),
  errorCount(state: UiState) {
    state.errorCount++
  },
}

type Payload<Mutation> = Mutation extends (state: never, ...payload: infer Given) => void ? Given : never
/** Here every mutation can also be dispatched. */
const commitActions = Object.fromEntries(
  Object.keys(mutations).map(name => [
    name,
    ({ commit }: Store, value: never) => commit(`ui/${name}` as 'ui/setLoader', value),
  ]),
) as { [Name in keyof typeof mutations]: (store: Store, ...payload: Payload<(typeof mutations)[Name]>) => void }

const close = ({ commit }: Store, cover: Cover) =>
  typeof cover === 'string' ? commit('ui/closePanel', cover) : cover?.()

export const ui = {
  setup({ router, store }: Application) {
    // The status with which a page arrived holds for that page only.
    if (isServer) return
    router.afterEach((_to, _from, failure) => {
      if (failure) return
      if (store.state.ui.errorCount) store.commit('ui/setErrorStatus', 0)
      else store.commit('ui/errorCount')
    })
  },
  state: (): UiState => ({
    errorStatus: null,
    errorCount: 0,
    ...closed,
    covers: [],
    isPageOnItsWay: false,
    pageTitle: '',
    isListOpen: false,
    loader: false,
    productLoading: false,
    catalogLoading: false,
    window: { scrollTop: 0 },
    search: { showSearchInput: false, queryString: '' },
    submenu: { depth: false, path: [] },
    searchMap: {
      searchText: '',
      withStudio: false,
      chosenPointOnMap: null,
      currentShop: null,
      isShowCurrentShop: false,
      visiblePointList: [],
    },
    cms_routes: [],
    previousScrollModalPosition: 0,
    activeTabkey: 'map-search',
    modalCompleteLookTitle: 'Товар успешно добавлен в корзину',
    isShowBottomTabs: true,
    isShowInstallBanner: false,
    isShowEnableNotificationBanner: false,
    lastRenderedLayout: '',
    isNeedAutoresolveCity: true,
  }),
  getters: {
    /** The page is dimmed under panels and modals, which open by name. */
    isDimmed: ({ covers }: UiState) => covers.some(cover => typeof cover === 'string'),
    /** The page behind what is open doesn't scroll. */
    isHeld: ({ covers }: UiState) => covers.length > 0,
    /** Something lies over the page. */
    isCovered: ({ covers, loader }: UiState) => covers.length > 0 || loader,
    getShowSearchInput: (state: UiState) => state.search.showSearchInput,
    getQueryString: (state: UiState) => state.search.queryString,
    getWindowScrollToTop: (state: UiState) => state.window.scrollTop,
    getChosenPointOnMap: (state: UiState) => state.searchMap.chosenPointOnMap,
    isShowCurrentShop: (state: UiState) => state.searchMap.isShowCurrentShop,
    getActiveTabkey: (state: UiState) => state.activeTabkey,
    /** Every visible code leads to 1. */
    getVisiblePointListMap: (state: UiState): Record<string, 1> =>
      Object.fromEntries(state.searchMap.visiblePointList.map(code => [code, 1])),
  },
  mutations,
  actions: {
    ...commitActions,
    setShowSearchInputAction({ commit }: Store, value: boolean) {
      commit('ui/setShowSearchInput', value)
    },
    setPreviusScrollModalPosition({ commit }: Store, position: number) {
      commit('ui/updatePreviusScrollModalPosition', position)
    },
    closeNewestCover: (store: Store) => close(store, store.state.ui.covers.at(-1)),
    closeAllCovers(store: Store) {
      for (const cover of [...store.state.ui.covers].reverse()) close(store, cover)
    },
    toggleWishlist({ state, commit }: Store) {
      commit('ui/setWishlist', !state.ui.wishlist)
    },
    setActiveTabkey({ commit }: Store, { tabKey }: { tabKey: string }) {
      commit('ui/setActiveTabkey', tabKey)
    },
  },
}

declare module '@/data/store' {
  interface Modules {
    ui: typeof ui
  }
}
