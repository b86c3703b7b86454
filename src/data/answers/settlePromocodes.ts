import type { UserCoupon } from '../records/customer'
import { listWith } from './listOf'
import { plainText } from './plainText'
import { settler } from './settler'
import { textOf } from './textOf'

/** The customer's own promo codes. */
export const settlePromocodes = listWith(settler<UserCoupon>({ title: plainText, description: textOf }))
