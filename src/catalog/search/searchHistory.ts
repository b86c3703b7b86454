import { safeJsonParse } from '@/core/safeJsonParse'

const limit = 10

/** "null" was once stored for an empty text. */
export const hasText = (text: string) => text !== '' && text !== 'null'

/** What was searched for, newest first; of texts that differ only in case the newest. Unreadable data is no history. */
export function parseHistory(stored: string | null): string[] {
  const entries = safeJsonParse(stored)
  if (!Array.isArray(entries)) return []
  const texts = entries.filter(entry => typeof entry === 'string').slice(0, limit)
  const lowered = texts.map(text => text.toLowerCase())
  return texts.filter((_, index) => lowered.indexOf(lowered[index]!) === index)
}

export const withNewest = (text: string, history: string[]) => [text, ...history].slice(0, limit)
