/** For fields that may be missing on purpose, such as "no change": a missing one stays undefined. */
export const ifSent =
  <Value, Settled>(settle: (sent: Value) => Settled) =>
  (sent: Value | undefined): Settled | undefined =>
    sent === undefined ? undefined : settle(sent)
