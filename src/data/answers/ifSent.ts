/** For fields that may be missing on purpose, such as "no change": a missing one stays undefined. */
export const ifSent =
  <Value, Normalized>(normalize: (sent: Value) => Normalized) =>
  (sent: Value | undefined): Normalized | undefined =>
    sent === undefined ? undefined : normalize(sent)
