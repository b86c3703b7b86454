/** A flag that may come as 0 or 1, also as a text. What isn't there is none. */
export const flagIfAny = (sent: unknown): boolean | undefined =>
  sent == null ? undefined : Boolean(sent) && sent !== '0' && sent !== 'false'

/** The same, where none is "no". */
export const flagOf = (sent: unknown): boolean => flagIfAny(sent) ?? false
