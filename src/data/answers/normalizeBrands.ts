/*
 * Turns the answer with brands into a list whose names and keywords are plain text.
 */
import type { BrandListEntry } from '../records/category'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { plainText, plainTextIfAny } from './plainText'

export const normalizeBrands = listWith(normalizer<BrandListEntry>({ name: plainText, meta_keywords: plainTextIfAny }))
