/*
 * Turns sent breadcrumbs into a list, empty for `null`, with plain names.
 */
import type { Breadcrumb } from '../records/category'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { plainText } from './plainText'

export const normalizeBreadcrumbs = listWith(normalizer<Breadcrumb>({ name: plainText }))
