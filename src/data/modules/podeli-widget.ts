/*
 * Keeps whether instalments are offered and within which price limits. The state starts as null
 * and is filled by an action that is imported only when needed.
 */
import { setterOf } from '../setterOf'

/** Between which prices the instalment widget may be offered, in roubles. */
export interface PodeliWidget {
  isEnabled: boolean
  minLimit: number
  maxLimit: number
}

interface PodeliWidgetState {
  /**
   * Null until a reply has been stored; this is also how the action knows that it still has to
   * ask.
   */
  podeliWidgetMini: PodeliWidget | null
  isLoadingPodeliWidgetMini: boolean
}

const set = setterOf<PodeliWidgetState>()

export const podeliWidget = {
  state: (): PodeliWidgetState => ({ podeliWidgetMini: null, isLoadingPodeliWidgetMini: false }),
  getters: {
    // This getter and the two below give undefined until the state is loaded, so a caller must not
    // take a missing limit for zero.
    isEnabledPodeliWidgetMini: (state: PodeliWidgetState) => state.podeliWidgetMini?.isEnabled,
    minLimitPodeliWidgetMini: (state: PodeliWidgetState) => state.podeliWidgetMini?.minLimit,
    maxLimitPodeliWidgetMini: (state: PodeliWidgetState) => state.podeliWidgetMini?.maxLimit,
  },
  mutations: {
    UPDATE_STATE_PODELI_WIDGET_MINI: set('podeliWidgetMini'),
    UPDATE_LOADING_STATUS_PODELI_WIDGET_MINI: set('isLoadingPodeliWidgetMini'),
  },
  actions: () => import('./podeli-widget.actions'),
}

declare module '@/data/store' {
  interface Modules {
    'podeli-widget': typeof podeliWidget
  }
}
