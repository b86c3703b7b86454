/** A number from the address, such as a page's: what is none, or below 1, is the other one. */
export function queryNumber(value: unknown, otherwise: number) {
  const number = Number.parseInt(String(value), 10)
  return number >= 1 ? number : otherwise
}
