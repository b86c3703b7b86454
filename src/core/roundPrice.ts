/** Rounds to kopecks. Sums of fractions may be a hair off: -3.6e-12 becomes 0, and not -0. */
export const roundPrice = (price: number) => Math.round(price * 100) / 100 + 0
