/*
 * Holds content pages by the key they were asked for, plus the page shown now. The actions, loaded
 * on demand, look in the items first and then write through the mutations here.
 */
import { ownValue } from '@/core/ownValue'
import type { CmsPage } from '../records/content'
import { setterOf } from '../setterOf'

interface CmsPageState {
  /** By the identifier that was asked for. */
  items: Record<string, CmsPage>
  /** The page shown now. */
  current: CmsPage | null
}

export const cmsPage = {
  state: (): CmsPageState => ({ items: {}, current: null }),
  getters: {
    cmsPages: (state: CmsPageState) => state.items,
  },
  mutations: {
    'cmsPage/ADD_CMS_PAGE'(state: CmsPageState, { key, page }: { key: number | string; page: CmsPage }) {
      // The first page under a key stays: adding another for the same key changes nothing.
      if (!ownValue(state.items, key)) state.items[key] = page
    },
    'cmsPage/SET_CURRENT_CMS_PAGE': setterOf<CmsPageState>()('current'),
    'cmsPage/UPDATE_CMS_PAGES'(state: CmsPageState, items?: CmsPageState['items']) {
      state.items = items ?? {}
    },
  },
  actions: () => import('./cmsPage.actions'),
}

declare module '@/data/store' {
  interface Modules {
    cmsPage: typeof cmsPage
  }
}
