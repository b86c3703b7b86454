/** A code or a label that may come as a number. Undefined if there is none. */
export const textIfAny = (sent: unknown): string | undefined => (sent == null ? undefined : String(sent))

/** The same, but a missing one is an empty text. */
export const textOf = (sent: unknown): string => textIfAny(sent) ?? ''
