import type { PromoAction } from '../records/promoAction'
import { plainText } from './plainText'
import { settler } from './settler'

export const settlePromotion = settler<PromoAction>({ title: plainText })
