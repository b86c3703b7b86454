/** For fields whose absence says something, such as "as before": only what is there is settled. */
export const ifSent =
  <Value, Settled>(settle: (sent: Value) => Settled) =>
  (sent: Value | undefined): Settled | undefined =>
    sent === undefined ? undefined : settle(sent)
