/*
 * Reads a list of the customer's requisites, converting entity_id to a number.
 */
import type { UserRequisite } from '../records/customer'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'

export const normalizeRequisites = listWith(normalizer<UserRequisite>({ entity_id: numberOf }))
