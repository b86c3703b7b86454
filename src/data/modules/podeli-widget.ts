interface PodeliWidgetState {
  /** Between which prices the instalment widget may be offered, in roubles. */
  podeliWidgetMini: { isEnabled: boolean; minLimit: number; maxLimit: number } | null
  isLoadingPodeliWidgetMini: boolean
}

export const podeliWidget = {
  state: (): PodeliWidgetState => ({ podeliWidgetMini: null, isLoadingPodeliWidgetMini: false }),
}

declare module '@/data/store' {
  interface Modules {
    'podeli-widget': typeof podeliWidget
  }
}
