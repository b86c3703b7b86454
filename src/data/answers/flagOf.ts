/** True or false for a flag, which may come as 0 or 1, also as a text. Undefined if there is none. */
export const flagIfAny = (sent: unknown): boolean | undefined =>
  sent == null ? undefined : Boolean(sent) && sent !== '0' && sent !== 'false'

/** The same, but a missing flag is false. */
export const flagOf = (sent: unknown): boolean => flagIfAny(sent) ?? false
