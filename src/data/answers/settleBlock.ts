import type { CmsBlockItem } from '../records/content'
import { settler } from './settler'

/** A block of the editors. One that they have emptied or taken down has no content. */
export const settleBlock = settler<CmsBlockItem>({ content: content => content ?? '' })
