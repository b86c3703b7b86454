import { isServer, type RenderContext } from '@/core/application'
import type { Store } from '@/data/store'

interface Visit {
  store: Store
  /** Path and query of the product's page. */
  path: string
  /** On the server only. */
  context?: RenderContext
}

/** The same page in the sister shop, where the customer stays signed in. */
export function sisterShopAddress({ state }: Store, path: string) {
  const { token } = state.user
  const separator = path.includes('?') ? '&' : '?'
  return state.config.crossDomainHost + path + (token && `${separator}user-token=${encodeURIComponent(token)}`)
}

/** Whether the product belongs to the sister shop. If so, the customer is sent there. */
export async function redirectToSisterSiteIfNeeded({ url_key, ...visit }: Visit & { url_key: string }) {
  const { config } = visit.store.state
  // Without an address of the sister shop, its products open here, as they do in the phone app.
  if (config.isMobileApp || !config.crossDomainHost) return false
  const isThere = await visit.store.dispatch('product/checkIsNeedRedirect', { url_key }).catch(() => false)
  if (isThere) await redirectToCrossDomain(visit)
  return isThere
}

async function redirectToCrossDomain({ store, path, context }: Visit) {
  const address = sisterShopAddress(store, path)
  if (isServer) return context?.redirectWithMiddlewareFinish({ code: 302, path: address })
  location.assign(address)
  // The page goes on loading until the browser has left.
  await new Promise(resolve => setTimeout(resolve, 30_000))
}
