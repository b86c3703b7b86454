import type { DiscountLevelPrice, DiscountLine } from '../records/product'
import { listOf, listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { settler } from './settler'

export const settleDiscountLines = listWith(
  settler<DiscountLine>({ amount: numberIfAny, discount_amount: numberIfAny }),
)
/** Without a list, other lines explain the price; an empty one says that there is nothing to explain. */
export const settleDiscountLinesIfAny = (sent?: DiscountLine[] | null) =>
  sent === undefined ? undefined : settleDiscountLines(sent)

const settleLevelPrice = settler<DiscountLevelPrice>({
  personal_discount: listOf,
  total: numberOf,
  total_amount: numberOf,
  total_discount_amount: numberOf,
  discount_info: settleDiscountLinesIfAny,
})
/** By loyalty level. */
export const settleLevelPrices = (sent: Record<string, unknown> | null = {}) =>
  Object.fromEntries(Object.entries(sent ?? {}).map(([level, price]) => [level, settleLevelPrice(price as object)]))
