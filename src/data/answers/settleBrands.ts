/*
 * Settles the list of brands: names become readable text, and missing keywords stay undefined.
 */
import type { BrandListEntry } from '../records/category'
import { listWith } from './listOf'
import { plainText, plainTextIfAny } from './plainText'
import { settler } from './settler'

export const settleBrands = listWith(settler<BrandListEntry>({ name: plainText, meta_keywords: plainTextIfAny }))
