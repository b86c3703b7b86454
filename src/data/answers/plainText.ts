import { htmlDecode } from '@/core/parseMarkup'

/** A name as customers read it: it may come with character references, "Пальто&nbsp;&amp; плащи". */
export const plainTextIfAny = (sent: unknown): string | undefined => (sent ? htmlDecode(String(sent)) : undefined)

/** The same, but a missing name is an empty text. */
export const plainText = (sent: unknown): string => plainTextIfAny(sent) ?? ''
