/*
 * Brings the customer's requisites into a list in which each `entity_id` is a number.
 */
import type { UserRequisite } from '../records/customer'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'

export const settleRequisites = listWith(settler<UserRequisite>({ entity_id: numberOf }))
