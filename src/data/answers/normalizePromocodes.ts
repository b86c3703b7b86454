import type { UserCoupon } from '../records/customer'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { plainText } from './plainText'
import { textOf } from './textOf'

/** The customer's own promo codes. */
export const normalizePromocodes = listWith(normalizer<UserCoupon>({ title: plainText, description: textOf }))
