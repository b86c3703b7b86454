/** Discounts in percent, each with the roubles that a customer has to spend for it. */
export const levels = [
  [0, 0],
  [3, 5_000],
  [5, 50_000],
  [7, 120_000],
  [10, 230_000],
  [15, 1_000_000],
]
