/*
 * Brings one promotion into one form, with a number as its `id` and a plain-text title.
 */
import type { PromoAction } from '../records/promoAction'
import { numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

export const settlePromotion = settler<PromoAction>({ id: numberOf, title: plainText })
