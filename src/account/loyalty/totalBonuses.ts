import type { BonusBalanceByType } from '@/data/records/bonuses'

/** All bonuses that a customer can spend, of every kind. */
export const totalBonuses = (balances: BonusBalanceByType[] = []) =>
  balances.reduce((sum, { amount }) => sum + amount, 0)
