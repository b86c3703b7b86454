import type { Order } from '@/data/records/order'

/** Leaves out lines without a price, which were taken out of the order. */
export const shownLines = <Line extends { row_correct_total?: number; amount?: number }>(lines: Line[]) =>
  lines.filter(({ row_correct_total = -1, amount }) => row_correct_total >= 0 || amount)

/** For lists: "Москва, ул Садовая, дом 12"; empty without a street. */
export function addressInList({ shipping_address }: Order) {
  const { city, street, house } = shipping_address ?? {}
  return city && street ? `${city}, ${street}${house ? `, дом ${house}` : ''}` : ''
}

/** For the order's own page: "ул Садовая, 12, Москва". */
export function addressOnPage({ shipping_address }: Order) {
  const { city, street, house } = shipping_address ?? {}
  return city && street ? [street, house, city].filter(Boolean).join(', ') : ''
}
