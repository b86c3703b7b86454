import type { LoyaltyProgramInfo } from '@/data/records/customer'

/**
 * The discount of each level in percent, and the purchases that it takes. `divisor` is a hundredth of those for the
 * next level.
 */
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
    // If the rest of the way isn't known, the step counts as not begun.
    const missing = next_level ? next_level.remained_sum / divisor : 100
    return Math.min(100, Math.max(0, 100 - missing))
  })
}
