import { roundPrice } from '@/core/roundPrice'

/** A number that may come as a text. Undefined if there is none; a text that is no number stays as it is. */
export const numberIfAny = (sent: unknown): number | undefined =>
  sent == null || sent === '' ? undefined : Number.isNaN(Number(sent)) ? (sent as number) : Number(sent)

/** The same, but a missing number is 0. */
export const numberOf = (sent: unknown): number => numberIfAny(sent) ?? 0

/** A sum of money, in kopecks. A price in words stays. */
export function priceOf(sent: unknown): number {
  const price = numberOf(sent)
  return typeof price === 'number' ? roundPrice(price) : price
}
