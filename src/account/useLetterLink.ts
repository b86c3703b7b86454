import { type Router, useRoute, useRouter } from 'vue-router'

/** By router. Whoever signs in first comes back by a new navigation, and its address no longer has the link. */
const keptLinks = new WeakMap<Router, LetterLink>()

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
  const { history } = router.options
  const { id, [secretName]: secret, ...others } = query
  if (!id && !secret)
    return isKept ? ((history.state.letterLink as LetterLink | undefined) ?? keptLinks.get(router)) : undefined
  const link = id && secret ? { id: String(id), secret: String(secret) } : undefined
  if (isKept && link) keptLinks.set(router, link)
  const address = { path, query: others }
  // At once; the navigation takes its time.
  history.replace(router.resolve(address).fullPath, isKept && link ? { letterLink: { ...link } } : {})
  router.replace(address)
  return link
}
