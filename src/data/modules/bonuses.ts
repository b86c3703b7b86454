import type { Application } from '@/core/application'
import { awaitBriefly } from '@/core/optional'
import { setterOf } from '../setterOf'
import { lazyActions, type Store } from '../store'

/** What a checkout's quote will earn. */
interface CartBonusInfo {
  quote_id: number | string
  amount: number
}

interface BonusesState {
  /** Bonus roubles that the shown product earns. */
  productInfo: { idmfc: string; amount: number }
  quotesInfo: CartBonusInfo[]
  /** A product's or a cart's bonuses are being asked for. */
  loader: boolean
  /** Bonuses are shown and reckoned with. */
  isBonusesAvailable: boolean
  /** Bonuses may be spent at the checkout. */
  isBonusesAvailableForUse: boolean
}

const set = setterOf<BonusesState>()

/** Bonus roubles of the loyalty programme. */
export const bonuses = {
  state: (): BonusesState => ({
    productInfo: { idmfc: '', amount: 0 },
    quotesInfo: [],
    loader: false,
    isBonusesAvailable: true,
    isBonusesAvailableForUse: true,
  }),
  mutations: {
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
    ...lazyActions(() => import('./bonuses.cart'), 'fetchPayCalcByCart', 'loadCartInfo'),
    ...lazyActions(() => import('./bonuses.product'), 'loadBonusInfoByProduct', 'fetchPriceToPayWithBonus'),
  },
  setup: ({ store }: Application) => awaitBriefly(() => store.dispatch('bonuses/loadBonusesAvailability')),
}

declare module '@/data/store' {
  interface Modules {
    bonuses: typeof bonuses
  }
}
