/** A moment as the storefront writes it: "2027-03-05 14:30:00" by Moscow's clock. */
export const moscowTime = (moment: number) =>
  new Date(moment + 3 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')
