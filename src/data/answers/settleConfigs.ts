import type { ConfigEntry } from '../records/content'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'
import { textOf } from './textOf'

/** Entries of the back office's configuration: all their values are texts. */
export const settleConfigs = listWith(settler<ConfigEntry>({ value: textOf, scope_id: numberOf }))
