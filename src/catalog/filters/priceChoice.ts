import type { PriceBounds, PriceEntry } from '@/data/records/category'

/** A range of prices; empty if there is none. */
export type PriceChoice = Partial<Pick<PriceEntry, 'from' | 'to'>>

/** The ends of the slider. */
export const getPriceLimits = ({ from, to }: Partial<PriceBounds>) =>
  from === undefined || to === undefined ? { min: 0, max: 100000 } : { min: Math.floor(from), max: Math.ceil(to) }

/** The chosen range as field and slider show it: inside the limits, whatever an address or a customer has written. */
export function getShownPrices({ from, to }: PriceChoice, { min, max }: { min: number; max: number }) {
  const hold = (bound: PriceChoice['from'], open: number) => Math.min(Math.max(Number(bound) || open, min), max)
  return order(hold(from, min), hold(to, max))
}

/** A field's text as a bound; an empty field leaves that side open. */
export const readBound = (text: string, open: number) => Math.abs(Number(text)) || open

export const order = (one: number, other: number): [number, number] => [Math.min(one, other), Math.max(one, other)]
