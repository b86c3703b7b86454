/*
 * Builds the promotion strip that a product's case asks for. One basic strip holds the reduced
 * price, the rule and the end time, and the variants copy it and override what makes them
 * different. All variants are built at each call, and then one is picked by its case.
 */
import type { ProductStretchMark } from '@/data/records/product'
import type { ProductCase } from '../assortment/cases'
import { levelPrices } from './levelPrices'

const day = 86_400_000
/** A time as the server writes it, by Moscow's clock. */
const moscowText = (time: number) => new Date(time + 3 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')

/** The promotion of a size that costs `price` without it. All take 20 percent off. */
export function stripOf(kind: ProductCase | undefined, price: number): ProductStretchMark | null {
  // Prices are whole, and the discount is what rounding leaves, so the two add up to the price
  // again: 1999 becomes 1599 with 400 off.
  const reduced = Math.round(price * 0.8)
  const off = price - reduced
  const rule = { rule_id: 41, text: 'Неделя женской моды', discount_amount: off }
  // The end is counted from the moment of the call, so the timer starts anew at three days with
  // each call. The variants for ending and ended strips replace it with 20 seconds ahead and a day
  // ago.
  const strip = {
    id: 240,
    text: 'Неделя женской моды: −20% ещё {timer}',
    use_timer: true,
    date_end: moscowText(Date.now() + 3 * day),
    layout_code: 'dark_mode',
    price: reduced,
    rules_info: [rule],
  } satisfies ProductStretchMark

  // Where the discount is split between two rules, one half is rounded down and the other up, so
  // that 401 becomes 200 and 201 and nothing is lost.
  const kinds: Partial<Record<ProductCase, ProductStretchMark>> = {
    stripWithTimer: strip,
    stripWithoutTimer: {
      ...strip,
      text: 'Неделя женской моды: <b>−20%</b> на новую коллекцию',
      use_timer: false,
      layout_code: 'transparrent_mode',
    },
    stripEnding: { ...strip, date_end: moscowText(Date.now() + 20_000), layout_code: 'gold_mode' },
    stripEnded: { ...strip, date_end: moscowText(Date.now() - day) },
    stripForMembers: { ...strip, is_need_check_customer: true, layout_code: 'gray_mode' },
    stripForNewApps: { ...strip, text: 'Подарок за установку приложения: −20%', count_days_mobile_download: 7 },
    stripForGuests: {
      ...strip,
      id: 251,
      text: `Ваша цена за первую покупку: ${reduced} ₽`,
      force_to_show_stretch: true,
      is_show_discount_as_individual_price: true,
    },
    stripAsOwnPrice: {
      ...strip,
      text: `Ваша цена по промокоду ВЕСНА: ${reduced} ₽`,
      force_to_show_stretch: true,
      is_show_discount_as_individual_price: true,
    },
    stripWithRules: {
      ...strip,
      rules_info: [
        { ...rule, discount_amount: Math.floor(off / 2) },
        { rule_id: 42, text: 'Скидка за вторую вещь', discount_amount: Math.ceil(off / 2) },
      ],
    },
    stripInDetail: { ...strip, force_to_show_details: true },
    stripWithLevels: { ...strip, prices_by_discount_levels: levelPrices(price, reduced, [rule]) },
  }
  // Gives null both without a case and for cases that have no strip.
  return (kind && kinds[kind]) ?? null
}
