import type { ApplyBonusInfo } from '../modules/bonuses/bonuses'
import type { BonusHistoryEntry, BonusHistoryProductLine, UserBonusInfo } from '../records/bonuses'
import { flagIfAny } from './flagOf'
import { ifSent } from './ifSent'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'
import { urlKeyIfAny } from './urlKeyIfAny'

/** What a customer can spend. Fields that the answer leaves out keep their values in the store. */
export const settleBalance = settler<Partial<UserBonusInfo>>({
  amount: numberIfAny,
  expired_amount: numberIfAny,
  maxSum: numberIfAny,
  isBonusHistoryActive: flagIfAny,
  balance_by_type: ifSent(listWith(settler<UserBonusInfo['balance_by_type'][number]>({ amount: numberOf }))),
})

export const settleBonusHistory = listWith(
  settler<BonusHistoryEntry>({
    bonus_total: numberOf,
    bonus_total_na: numberOf,
    bonus_percent: numberOf,
    delivery_price: numberOf,
    discount_amount: numberOf,
    subtotal_by_bonuses: numberOf,
    products: listWith(
      settler<BonusHistoryProductLine>({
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
export const settleEarnings = listWith(
  settler<{ quote_id: number; amount: number }>({ quote_id: numberOf, amount: numberOf }),
)

/** The answer to a wish to pay with bonuses. */
export const settleSpending = settler<Partial<ApplyBonusInfo>>({
  amount: numberIfAny,
  quote_id: numberIfAny,
  is_need_confirmation: flagIfAny,
  result: flagIfAny,
})
