import { buildConfig } from './config'
import { i18n } from './i18n'

interface PriceOptions {
  /** False gives the bare amount. */
  addCurrency?: boolean
  /** Writes the sign as a monthly rate: "₽/мес." */
  perMonth?: boolean
}

/** "1 299 ₽". What is no number comes back as it was. */
export function formatPrice(value: number, options?: PriceOptions): string
export function formatPrice<T>(value: T, options?: PriceOptions): T | string
export function formatPrice(value: unknown, { addCurrency = true, perMonth = false }: PriceOptions = {}) {
  const number = Number.parseFloat(String(value))
  if (Number.isNaN(number) || Number.isNaN(Number(value))) return value

  const { currencySign, currencySignPlacement } = buildConfig.i18n
  const sign = i18n.t(currencySign) + (perMonth ? `/${i18n.t('month')}` : '')
  const amount = formatAmount(Math.abs(number))
  const parts = currencySignPlacement === 'append' ? [amount, sign] : [sign, amount]
  return (number < 0 ? '-' : '') + (addCurrency ? parts.join(' ') : amount)
}

/** Groups digits by hand: `Intl` may use another kind of blank on the server than in the browser. */
function formatAmount(number: number) {
  const [whole = '', fraction] = String(Math.round(number * 1000) / 1000).split('.')
  const groups = whole.replace(/\B(?=(\d{3})+$)/g, '\u00a0')
  return fraction ? `${groups},${fraction}` : groups
}
