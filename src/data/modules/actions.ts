import type { PromoAction } from '../records/promoAction'
import { setterOf } from '../setterOf'

interface PromoActionsState {
  /** Those of the current city. */
  items: PromoAction[]
  /** The one whose page is open. */
  currentItem: PromoAction | null
  /** The list could not be loaded. */
  isFailed: boolean
  /** The top category that has the goods for the chosen audience. */
  goodsCategoryId: number | null
}

const set = setterOf<PromoActionsState>()

/** Promotions. */
export const actions = {
  state: (): PromoActionsState => ({ items: [], currentItem: null, isFailed: false, goodsCategoryId: null }),
  mutations: {
    SET_ACTIONS_LIST: set('items'),
    SET_CURRENT_ACTION: set('currentItem'),
    SET_IS_FAILED: set('isFailed'),
    SET_GOODS_CATEGORY_ID: set('goodsCategoryId'),
  },
  actions: () => import('./actions.actions'),
}

declare module '@/data/store' {
  interface Modules {
    actions: typeof actions
  }
}
