import { type Router, useRoute, useRouter } from 'vue-router'

/**
 * One for each router. After a sign-in, the customer comes back to the page by an address that no longer has the link.
 */
const keptLinks = new WeakMap<Router, LetterLink>()

interface LetterLink {
  /** The customer's name for the storefront: an id or an e-mail. */
  id: string
  /** Can be used once. */
  secret: string
}

/**
 * Reads what the link of a letter contains, and removes it from the address at once, so that it gets into no log,
 * tracker or shared address. With `isKept`, a customer who first has to sign in still finds it afterwards. Only for the
 * setup of a page, in the browser.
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
  // Done at once, since the navigation takes a moment.
  history.replace(router.resolve(address).fullPath, isKept && link ? { letterLink: { ...link } } : {})
  router.replace(address)
  return link
}
