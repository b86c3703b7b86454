/*
 * Stores strips by page code and gives the cart its own; the loading action is imported on demand.
 */
import type { StretchMarkData } from '../records/content'

interface StretchMarksState {
  /** Promotional strips by the code of the page that shows them. */
  stretchMarksByPage: Record<string, StretchMarkData[]>
}

export const stretchMarks = {
  state: (): StretchMarksState => ({ stretchMarksByPage: {} }),
  getters: {
    // The fallback covers the time before the cart's strips are loaded.
    getCartStretchMarks: ({ stretchMarksByPage }: StretchMarksState) => stretchMarksByPage.cart ?? [],
  },
  mutations: {
    SET_STRETCH_MARK_BY_PAGE(
      { stretchMarksByPage }: StretchMarksState,
      { page, stretchMarkList }: { page: string; stretchMarkList: StretchMarkData[] },
    ) {
      // An empty list is stored too, since the loader takes the key as its sign that the page is
      // done.
      stretchMarksByPage[page] = stretchMarkList
    },
  },
  actions: () => import('./stretch-marks.actions'),
}

declare module '@/data/store' {
  interface Modules {
    'stretch-marks': typeof stretchMarks
  }
}
