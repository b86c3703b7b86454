import type { CartItemData } from '@/data/records/cart'
import type { UserCoupon } from '@/data/records/customer'
import { Refusal } from '../answers'
import { dayAhead } from '../assortment/products'

interface Coupon {
  /** A coupon has either `percent` or `sum`. */
  percent?: number
  sum?: number
  /** What the lines have to cost at least. */
  from?: number
  isLapsed?: boolean
  about: Omit<UserCoupon, 'promo_code'>
}

/** The cart's strip counts down to it. */
export const couponEnd = dayAhead(2)
const couponDay = new Date(couponEnd.slice(0, 10)).toLocaleDateString('ru-RU', {
  day: 'numeric',
  month: 'long',
  timeZone: 'UTC',
})

const coupons: Record<string, Coupon> = {
  DRESS10: {
    percent: 10,
    about: {
      title: 'Скидка 10%',
      description: 'Действует на весь заказ, и на распродажу тоже',
      dates: 'до 31 декабря',
    },
  },
  MINUS1000: {
    sum: 1000,
    from: 10_000,
    about: { title: 'Скидка 1 000 ₽', description: 'На заказ <b>от 10 000 ₽</b>', dates: `до ${couponDay}` },
  },
  SPRING: {
    percent: 20,
    isLapsed: true,
    about: { title: 'Весенняя скидка', description: 'На новую коллекцию', dates: 'до 31 мая' },
  },
}

/** What customers find among their promo codes. */
export const offeredCoupons: UserCoupon[] = Object.entries(coupons)
  .filter(([, { isLapsed }]) => !isLapsed)
  .map(([promo_code, { about }]) => ({ ...about, promo_code }))

export const couponCode = (typed: string) => typed.trim().toUpperCase()

/** Why these lines can't have the coupon; undefined if they can. */
export function couponProblem(lines: CartItemData[], typed: string) {
  const code = couponCode(typed)
  const coupon = Object.hasOwn(coupons, code) ? coupons[code] : undefined
  if (!coupon) return 'Такого промокода нет'
  if (coupon.isLapsed) return 'Срок действия промокода истёк'
  const { from = 0 } = coupon
  const total = lines.reduce((sum, line) => sum + line.row_total_with_discount, 0)
  if (total < from) return `Промокод действует на заказ от ${from.toLocaleString('ru-RU')} ₽`
}

/** The lines with the coupon's discount, or unchanged without a coupon. */
export function withCoupon(lines: CartItemData[], typed = ''): CartItemData[] {
  const code = couponCode(typed)
  if (!code) return lines
  const problem = couponProblem(lines, code)
  if (problem) throw new Refusal(problem)
  const { percent = 0, sum = 0 } = coupons[code]
  const discount = { type: 'coupon', title: `Промокод ${code}` }
  const amounts = lines.map(({ row_total_with_discount: price }) => Math.round((price * percent) / 100))
  return takeOff(lines, percent ? amounts : spread(lines, sum), discount)
}

/** Divides a sum among the lines, by their prices. */
function spread(lines: CartItemData[], sum: number) {
  const total = lines.reduce((sum, line) => sum + line.row_total_with_discount, 0)
  let left = sum
  return lines.map(({ row_total_with_discount: price }, index) => {
    const share = index === lines.length - 1 ? left : Math.round((sum * price) / total)
    left -= share
    return share
  })
}

const takeOff = (lines: CartItemData[], amounts: number[], discount: { type: string; title: string }) =>
  lines.map((line, index) => {
    const amount = amounts[index]
    const price = line.row_total_with_discount - amount
    return {
      ...line,
      row_total_with_discount: price,
      row_correct_total: price,
      discount_info: [...line.discount_info, { ...discount, amount }],
    }
  })

/** The lines with so many bonus roubles taken off. */
export const withBonuses = (lines: CartItemData[], amount = 0) =>
  amount ? takeOff(lines, spread(lines, amount), { type: 'used_bonus', title: 'Оплачено бонусами' }) : lines
