import type { HomepageVariant } from '../records/content'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { plainText } from './plainText'

/** The audiences that the home page can be for. */
export const normalizeVariants = listWith(normalizer<HomepageVariant>({ title: plainText }))
