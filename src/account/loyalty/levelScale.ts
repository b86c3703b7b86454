import type { LoyaltyProgramInfo } from '@/data/records/customer'

/** Discounts in percent, the purchases that lead to them, and a hundredth of what leads to the next. */
export const levels = [
  { discount: 0, threshold: '0', divisor: 50 },
  { discount: 3, threshold: '5 000', divisor: 500 },
  { discount: 5, threshold: '50 000', divisor: 1200 },
  { discount: 7, threshold: '120 000', divisor: 2300 },
  { discount: 10, threshold: '230 000', divisor: 10_000 },
  { discount: 15, threshold: '1 000 000', divisor: 0 },
]

/** How far the customer has got on each step between two levels, in percent. */
export function levelScale({ current_level, next_level }: Partial<LoyaltyProgramInfo>) {
  const current = current_level?.percent_discount ?? 0
  return levels.slice(0, -1).map(({ discount, divisor }) => {
    if (discount !== current) return discount < current ? 100 : 0
    // Nobody knows how far it is: then the step has not begun.
    const missing = next_level ? next_level.remained_sum / divisor : 100
    return Math.min(100, Math.max(0, 100 - missing))
  })
}
