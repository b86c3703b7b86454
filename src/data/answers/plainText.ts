import { htmlDecode } from '@/core/parseMarkup'

/** Markup and JSON keep their character references: they are read with them. */
const hasReferences = (text: string) => !/[<{]|&lt;/.test(text) && /&#?\w+;/.test(text)

/** What was sent, with `"` for `&quot;` in all its texts, however deep they lie. */
export function withoutReferences<Sent>(sent: Sent): Sent {
  if (typeof sent === 'string') return (hasReferences(sent) ? htmlDecode(sent) : sent) as Sent
  if (Array.isArray(sent)) return sent.map(withoutReferences) as Sent
  if (!sent || typeof sent !== 'object') return sent
  return Object.fromEntries(Object.entries(sent).map(([field, value]) => [field, withoutReferences(value)])) as Sent
}

/** A name as customers read it: "Пальто&nbsp;&amp; плащи" is read, and tags fall away. */
export const plainTextIfAny = (sent: unknown): string | undefined => (sent ? htmlDecode(String(sent)) : undefined)

/** The same, but a missing name is an empty text. */
export const plainText = (sent: unknown): string => plainTextIfAny(sent) ?? ''
