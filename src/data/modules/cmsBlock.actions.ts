import { ownValue } from '@/core/ownValue'
import { normalizeBlock } from '../answers/normalizeBlock'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient } from '../clients/client'
import { contentPath } from '../contentPath'
import { logFailure } from '../log/logFailure'
import type { CmsBlockItem } from '../records/content'
import type { Store } from '../store'

interface BlockQuery {
  key?: 'identifier' | 'id'
  value: number | string
  /** What to put in place of "{{key}}" in the content; only the first occurrence is replaced. */
  replacedBlock?: { key: string; value: string }[] | null
  /** Asks the server even for a block that the store has; the store keeps the one it has. */
  skipCache?: boolean
}

export async function single(
  { state, commit }: Store,
  { key = 'identifier', value, replacedBlock, skipCache = false }: BlockQuery,
): Promise<CmsBlockItem> {
  try {
    let block = skipCache ? undefined : ownValue(state.cmsBlock.items, value)
    if (!block) {
      const path = contentPath(state.config.cms_block.singleBlockEndpoint, key, value)
      block = normalizeBlock(refuseError(await getEsTaskClient().get(path)))
      addItem({ commit }, { key: value, block })
    }
    return replacedBlock?.length ? { ...block, content: fillIn(block.content, replacedBlock) } : block
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при получении cms-block. Ошибка: ', ['cms', 'single'], { key, value })
  }
}

export function addItem({ commit }: Pick<Store, 'commit'>, item: { key: number | string; block: CmsBlockItem }) {
  commit('cmsBlock/cmsBlock/ADD_CMS_BLOCK', item)
}

const fillIn = (content: string, values: { key: string; value: string }[]) =>
  values.reduce((text, { key, value }) => text.replace(`{{${key}}}`, () => value), content)
