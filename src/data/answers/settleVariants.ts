import type { HomepageVariant } from '../records/content'
import { listWith } from './listOf'
import { plainText } from './plainText'
import { settler } from './settler'

/** The audiences that the home page can be for. */
export const settleVariants = listWith(settler<HomepageVariant>({ title: plainText }))
