import type { CmsBlockItem } from '../records/content'
import { numberOf } from './numberOf'
import { settler } from './settler'

/** A block of the editors. One that they have emptied or taken down has no content. */
export const settleBlock = settler<CmsBlockItem>({ id: numberOf, content: content => content ?? '' })
