/*
 * Settles breadcrumbs into a list whose names are readable text, empty where missing.
 */
import type { Breadcrumb } from '../records/category'
import { listWith } from './listOf'
import { plainText } from './plainText'
import { settler } from './settler'

export const settleBreadcrumbs = listWith(settler<Breadcrumb>({ name: plainText }))
