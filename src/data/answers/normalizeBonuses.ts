import type { ApplyBonusInfo } from '../modules/bonuses/bonuses'
import type { BonusHistoryEntry, BonusHistoryProductLine, UserBonusInfo } from '../records/bonuses'
import type { CalculatedPriceByBonuses } from '../records/product'
import { flagIfAny } from './flagOf'
import { ifSent } from './ifSent'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { urlKeyIfAny } from './urlKeyIfAny'

/** What a customer can spend. Fields that the answer leaves out keep their values in the store. */
export const normalizeBalance = normalizer<Partial<UserBonusInfo>>({
  amount: numberIfAny,
  expired_amount: numberIfAny,
  maxSum: numberIfAny,
  isBonusHistoryActive: flagIfAny,
  balance_by_type: ifSent(listWith(normalizer<UserBonusInfo['balance_by_type'][number]>({ amount: numberOf }))),
})

/** Without both sums, the answer tells no price. */
export const normalizeCalculatedPrice = normalizer<Partial<CalculatedPriceByBonuses>>({
  price: numberIfAny,
  amount: numberIfAny,
  price_after_bonuses: numberIfAny,
})

export const normalizeBonusHistory = listWith(
  normalizer<BonusHistoryEntry>({
    bonus_total: numberOf,
    bonus_total_na: numberOf,
    bonus_percent: numberOf,
    delivery_price: numberOf,
    discount_amount: numberOf,
    subtotal_by_bonuses: numberOf,
    products: listWith(
      normalizer<BonusHistoryProductLine>({
        url_key: urlKeyIfAny,
        name: plainText,
        row_total_with_discount: numberOf,
        bonus: numberOf,
        bonus_na: numberOf,
      }),
    ),
  }),
)

/** The bonuses that checkouts will earn. */
export const normalizeEarnings = listWith(
  normalizer<{ quote_id: number; amount: number }>({ quote_id: numberOf, amount: numberOf }),
)

/** The answer to a wish to pay with bonuses. */
export const normalizeSpending = normalizer<Partial<ApplyBonusInfo>>({
  amount: numberIfAny,
  quote_id: numberIfAny,
  is_need_confirmation: flagIfAny,
  result: flagIfAny,
})
