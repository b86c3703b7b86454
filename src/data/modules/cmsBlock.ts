/*
 * Stores content blocks and reads the header and footer menus and other texts out of them. The
 * imported actions fetch a block and commit it under the key it was asked for; getters look it up
 * there and, for menus, parse its content as JSON and normalise the links. Until a block has been
 * stored, its getter gives undefined or, for a menu, an object without links.
 */
import type { StorefrontNames } from '@/core/config'
import { ownValue } from '@/core/ownValue'
import { safeJsonParse } from '@/core/safeJsonParse'
import { listOf } from '../answers/listOf'
import { normalizeFooterColumn, normalizeHeaderMenu } from '../answers/normalizeMenu'
import type { CmsBlockItem, FooterMenuBlock, HeaderBlock } from '../records/content'
import type { Store } from '../store'

/** Blocks by the identifier that was asked for, as the server sent them. */
interface CmsBlockState {
  items: Record<string, CmsBlockItem>
}

const contentOf = (identifier: string) => (state: CmsBlockState) =>
  state.items[identifier]?.content as string | undefined
/** The links in a block's JSON. Before the block has come there is no list, and afterwards always one. */
const menuOf =
  <Links>(name: keyof StorefrontNames, normalize: (sent?: Links) => Links) =>
  (state: CmsBlockState, store: Store): { links?: Links } => {
    // The identifier of a menu block comes from the config, so it is looked up when the getter
    // runs instead of being fixed like the texts below.
    const content = contentOf(store.state.config.storefrontNames[name])(state)
    return content === undefined ? {} : { links: normalize(safeJsonParse<{ links?: Links }>(content)?.links) }
  }

export const cmsBlock = {
  state: (): CmsBlockState => ({ items: {} }),
  getters: {
    cmsBlockIdentifier:
      (state: CmsBlockState) =>
      (identifier: string): CmsBlockItem | undefined =>
        state.items[identifier],
    // Blocks can be stored under an identifier, so an id is searched for among the values, not the
    // keys.
    cmsBlockId: (state: CmsBlockState) => (id: number) => Object.values(state.items).find(block => block.id === id),
    getHeaderBlock: menuOf<HeaderBlock['links']>('header', normalizeHeaderMenu),
    getFooterMenuBlock: menuOf<FooterMenuBlock['links']>('footer', columns =>
      listOf(columns)
        .map(normalizeFooterColumn)
        .filter(column => column.length),
    ),
    getJobTop: contentOf('job_top_pwa'),
    getAboutVacancy: contentOf('about_vacancy_pwa'),
    getJobContacts: contentOf('job_contacts_pwa'),
    getJobAbout: contentOf('job_about'),
    getProductDelivery: contentOf('product_delivery_pwa'),
    getFooterPayments: contentOf('footer_payments_pwa'),
    getFooterSocial: contentOf('footer_social_pwa'),
  },
  mutations: {
    'cmsBlock/ADD_CMS_BLOCK'(state: CmsBlockState, { key, block }: { key: number | string; block: CmsBlockItem }) {
      // The first block under a key stays; a later one is dropped, even when it was fetched anew.
      if (!ownValue(state.items, key)) state.items[key] = block
    },
  },
  actions: () => import('./cmsBlock.actions'),
}

declare module '@/data/store' {
  interface Modules {
    cmsBlock: typeof cmsBlock
  }
}
