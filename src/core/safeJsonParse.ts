/** The parsed value, or null for an absent text and for one that is no JSON. */
export function safeJsonParse<T = unknown>(text: string | null | undefined): T | null {
  try {
    return text ? JSON.parse(text) : null
  } catch {
    return null
  }
}
