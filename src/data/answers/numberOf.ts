/** A number that may come as a text. What isn't there is none; a text that says something else stays. */
export const numberIfAny = (sent: unknown): number | undefined =>
  sent == null || sent === '' ? undefined : Number.isNaN(Number(sent)) ? (sent as number) : Number(sent)

/** The same, where none is 0. */
export const numberOf = (sent: unknown): number => numberIfAny(sent) ?? 0
