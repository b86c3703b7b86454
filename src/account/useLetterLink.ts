import { useRoute, useRouter } from 'vue-router'

interface LetterLink {
  /** Of the customer, as the storefront names them in letters. */
  id: string
  /** Good for one use. */
  secret: string
}

/**
 * What a letter's link carries. It leaves the address before the page does anything else, so that no log, tracker or
 * shared address holds it. `isKept`: who signs in first and then comes back finds it again. For a page's setup, in the
 * browser.
 */
export function useLetterLink(secretName: 'hash' | 'token', { isKept = false } = {}): LetterLink | undefined {
  const { path, query } = useRoute()
  const router = useRouter()
  const { id, [secretName]: secret, ...others } = query
  if (!id && !secret) return isKept ? (router.options.history.state.letterLink as unknown as LetterLink) : undefined
  const link = id && secret ? { id: String(id), secret: String(secret) } : undefined
  const address = { path, query: others, state: isKept && link ? { letterLink: { ...link } } : {} }
  // The navigation takes its time.
  router.options.history.replace(router.resolve(address).fullPath)
  router.replace(address)
  return link
}
