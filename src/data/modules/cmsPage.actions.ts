import { newestOnly } from '@/core/newestOnly'
import { ownValue } from '@/core/ownValue'
import { normalizePage } from '../answers/normalizePage'
import type { Sent } from '../answers/normalizer'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient } from '../clients/client'
import { contentPath } from '../contentPath'
import { logFailure } from '../log/logFailure'
import type { CmsPage } from '../records/content'
import type { Store } from '../store'

interface PageQuery {
  key?: 'identifier' | 'id'
  value: number | string
  /** Asks the server even for a page that the store has. */
  skipCache?: boolean
  /** False leaves the page that is shown now in its place. */
  setCurrent?: boolean
  /** Milliseconds that the call may take. */
  timeout?: number
}

export async function single(
  { state, commit }: Store,
  { key = 'identifier', value, skipCache = false, setCurrent = true, timeout }: PageQuery,
): Promise<CmsPage> {
  const isNewest = setCurrent ? newestOnly(state, 'current content page') : () => false
  const show = (page: CmsPage | null) => isNewest() && commit('cmsPage/cmsPage/SET_CURRENT_CMS_PAGE', page)

  const held = ownValue(state.cmsPage.items, value)
  if (held && !skipCache) {
    show(held)
    return held
  }
  try {
    const path = contentPath(state.config.cms_page.singlePageEndpoint, key, value)
    const answer = refuseError(await getEsTaskClient().get<Sent<CmsPage>>(path, { timeout, isMissingNull: true }))
    if (!answer) throw new Error('CMS page not found')
    const page = normalizePage(answer)
    addItem({ commit }, { key: value, page })
    show(page)
    return page
  } catch (failure) {
    show(null) // what an earlier address showed doesn't belong to this one
    throw logFailure(failure, 'Ошибка при переходе на CMS-page: Ошибка ', ['cmgPage', 'single'], { key, value })
  }
}

export function addItem({ commit }: Pick<Store, 'commit'>, item: { key: number | string; page: CmsPage }) {
  commit('cmsPage/cmsPage/ADD_CMS_PAGE', item)
}
