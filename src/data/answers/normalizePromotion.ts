/*
 * Makes a number of a promotion's id and plain text of its title.
 */
import type { PromoAction } from '../records/promoAction'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'
import { plainText } from './plainText'

export const normalizePromotion = normalizer<PromoAction>({ id: numberOf, title: plainText })
