/** A number from the address, such as a page's. A missing or wrong one becomes `otherwise`. */
export function queryNumber(value: unknown, otherwise: number) {
  const number = Number.parseInt(String(value), 10)
  return number >= 1 ? number : otherwise
}
