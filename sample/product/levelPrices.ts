import type { DiscountLevelPrice, DiscountLine } from '@/data/records/product'

/**
 * Prices for the levels of the loyalty programme. Everybody pays `price`, from which `discounts` are already taken off.
 */
export const levelPrices = (regularPrice: number, price: number, discounts: DiscountLine[]) =>
  Object.fromEntries(
    [3, 5, 7, 10, 15].map(percent => {
      const total = Math.round((price * (100 - percent)) / 100)
      const card = { title: 'Скидка по карте', text: 'Скидка по карте {percent}%', discount_amount: price - total }
      const atLevel: DiscountLevelPrice = {
        personal_discount: [{ rule_id: 300 + percent }],
        total,
        total_amount: total,
        total_discount_amount: regularPrice - total,
        discount_info: [...discounts, { ...card, group: 'sales_rule_discount_card' }],
      }
      return [`level_${percent}`, atLevel]
    }),
  )
