import type { CmsBlockItem } from '../records/content'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'

/** A block of the editors. One that they have emptied or taken down has no content. */
export const normalizeBlock = normalizer<CmsBlockItem>({ id: numberOf, content: content => content ?? '' })
