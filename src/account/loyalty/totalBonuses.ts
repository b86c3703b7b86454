import type { BonusBalanceByType } from '@/data/records/bonuses'

/** All that a customer can spend, of every kind. Amounts may come as texts. */
export const totalBonuses = (balances: BonusBalanceByType[] = []) =>
  balances.reduce((sum, { amount }) => sum + (Number(amount) || 0), 0)
