import { type Application, isServer } from '@/core/application'
import { awaitBriefly } from '@/core/optional'
import type { BonusHistoryEntry, UserBonusInfo } from '../../records/bonuses'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'

/** What a checkout's quote will earn. */
export interface CartBonusInfo {
  quote_id: number
  amount: number
}

/** Bonuses that pay a part of a checkout. */
export interface ApplyBonusInfo {
  amount: number
  /** The storefront has sent a code, and waits for it. */
  is_need_confirmation: boolean
  quote_id: number
  /** They are applied. */
  result: boolean
  /** Stands in for a code later in the same checkout. */
  token: string
}

const noBalance = () => ({ amount: 0, expired_amount: 0, expiration_date: '', balance_by_type: [] })
const noAppliedBonuses = (): ApplyBonusInfo => ({
  amount: 0,
  is_need_confirmation: false,
  quote_id: 0,
  result: false,
  token: '',
})

/** The history shows so many entries, and so many more each time. */
const historyStep = 10

interface BonusesState {
  userBonusInfo: UserBonusInfo
  isLoadingBonuses: boolean
  /** The whole history, and how much of it shows. */
  userBonusDetails: BonusHistoryEntry[]
  userBonusDetailsQuantity: number
  /** Keys of the entries that are open on wide screens. */
  userBonusDetailsOpened: string[]
  applyBonusInfo: ApplyBonusInfo
  /** Bonus roubles that the shown product earns. */
  productInfo: { idmfc: string; amount: number }
  /** The share of a price that bonuses may pay. */
  maxPercent: number
  quotesInfo: CartBonusInfo[]
  /** A product's or a cart's bonuses are being asked for. */
  loader: boolean
  /** The shop has bonuses: they are shown, and prices with them are worked out. */
  isBonusesAvailable: boolean
  /** Bonuses may be spent at the checkout. */
  isBonusesAvailableForUse: boolean
}

const set = setterOf<BonusesState>()

/** Bonus roubles of the loyalty programme. */
export const bonuses = {
  state: (): BonusesState => ({
    userBonusInfo: { ...noBalance(), isBonusHistoryActive: true },
    isLoadingBonuses: false,
    userBonusDetails: [],
    userBonusDetailsQuantity: historyStep,
    userBonusDetailsOpened: [],
    applyBonusInfo: noAppliedBonuses(),
    productInfo: { idmfc: '', amount: 0 },
    maxPercent: 30,
    quotesInfo: [],
    loader: false,
    isBonusesAvailable: true,
    isBonusesAvailableForUse: true,
  }),
  mutations: {
    UPDATE_USER_INFO(state: BonusesState, info: Partial<UserBonusInfo>) {
      Object.assign(state.userBonusInfo, info)
    },
    UPD_STATUS_LOADING_BONUSES: set('isLoadingBonuses'),
    UPDATE_BONUS_DETAILS: set('userBonusDetails'),
    REMOVE_BONUS_DETAILS(state: BonusesState) {
      state.userBonusDetails = []
    },
    UPDATE_BONUS_DETAILS_QUANTITY(state: BonusesState, quantity = historyStep) {
      state.userBonusDetailsQuantity = quantity
    },
    ADD_BONUS_DETAILS_ITEM_TO_OPENED(state: BonusesState, key: string) {
      state.userBonusDetailsOpened.push(key)
    },
    REMOVE_BONUS_DETAILS_FROM_OPENED(state: BonusesState, index: number) {
      state.userBonusDetailsOpened.splice(index, 1)
    },
    REMOVE_ALL_BONUS_DETAILS_FROM_OPENED(state: BonusesState) {
      state.userBonusDetailsOpened = []
    },
    /** The token stays until `REMOVE_TOKEN`, also when the new record has none. */
    UPDATE_APPLY_BONUS_INFO(state: BonusesState, info: Partial<ApplyBonusInfo>) {
      state.applyBonusInfo = { ...noAppliedBonuses(), ...info, token: info.token || state.applyBonusInfo.token }
    },
    REMOVE_TOKEN(state: BonusesState) {
      state.applyBonusInfo.token = ''
    },
    UPDATE_PRODUCT_INFO(state: BonusesState, info: Partial<BonusesState['productInfo']>) {
      Object.assign(state.productInfo, info)
    },
    UPDATE_CART_INFO: set('quotesInfo'),
    UPDATE_LOADER: set('loader'),
    SET_AVAILABILITY_BONUSES: set('isBonusesAvailable'),
    SET_AVAILABILITY_BONUSES_FOR_USE: set('isBonusesAvailableForUse'),
  },
  actions: {
    async loadBonusesAvailability({ getters, dispatch, commit }: Store) {
      // What a server has loaded isn't asked for again.
      const isOn = async (key: 'availabilityBonuses' | 'availabilityBonusesForUse') =>
        (getters['configs/getConfigByKey'](key) ?? (await dispatch('configs/loadConfigs', { key, size: 1 })).value) ===
        '1'
      const [isShown, isSpent] = await Promise.all([isOn('availabilityBonuses'), isOn('availabilityBonusesForUse')])
      commit('bonuses/SET_AVAILABILITY_BONUSES', isShown)
      commit('bonuses/SET_AVAILABILITY_BONUSES_FOR_USE', isSpent)
    },
    setAvailabilityBonuses: ({ commit }: Store, isOn: boolean) => commit('bonuses/SET_AVAILABILITY_BONUSES', isOn),
    setAvailabilityBonusesForUse: ({ commit }: Store, isOn: boolean) =>
      commit('bonuses/SET_AVAILABILITY_BONUSES_FOR_USE', isOn),
    updateLoaderState: ({ commit }: Store, isOn: boolean) => commit('bonuses/UPDATE_LOADER', isOn),
    resetCartInfo: ({ commit }: Store) => commit('bonuses/UPDATE_CART_INFO', []),
    clearUserBonusInfo: ({ commit }: Store) => commit('bonuses/UPDATE_USER_INFO', noBalance()),
    setDefaultBonusInfo: ({ commit }: Store, info: Partial<ApplyBonusInfo> = {}) =>
      commit('bonuses/UPDATE_APPLY_BONUS_INFO', info),
    removeBonusToken: ({ commit }: Store) => commit('bonuses/REMOVE_TOKEN'),
    ...lazyActions(() => import('./bonuses.balance'), 'updateUserBonusInfo'),
    ...lazyActions(
      () => import('./bonuses.history'),
      'updateUserBonusDetails',
      'increaseUserBonusDetailsQuantity',
      'setOpenBonusDetails',
      'setCloseBonusDetails',
      'setDefaultUserBonusDetailsView',
      'clearUserBonusDetails',
    ),
    ...lazyActions(() => import('./bonuses.spending'), 'applyBonuses', 'removeBonuses'),
    ...lazyActions(() => import('./bonuses.cart'), 'fetchPayCalcByCart', 'loadCartInfo'),
    ...lazyActions(() => import('./bonuses.product'), 'loadBonusInfoByProduct', 'fetchPriceToPayWithBonus'),
  },
  /** Only the server waits for the answer, which comes to the browser with the page. */
  setup({ store }: Application) {
    const asked = awaitBriefly(() => store.dispatch('bonuses/loadBonusesAvailability'))
    return isServer ? asked : undefined
  },
}

declare module '../../store' {
  interface Modules {
    bonuses: typeof bonuses
  }
}
