import { availableParallelism } from 'node:os'
import { type BuildConfig, buildConfig, type StorefrontNames, type TrackersConfig } from '@/core/config'
import { readSetting, toAddress, toHosts, toNetworks, toOrigin, upTo } from './readSetting'
import { toStorefrontNames } from './toStorefrontNames'
import { toTrackers } from './toTrackers'

/** What only the server reads. */
export interface ServerConfig {
  host: string
  port: number
  /** The shop's public origin. */
  siteOrigin: string
  /** Origin of the storefront; without one the sample storefront is started. */
  storefrontUrl?: string
  storefrontNames: StorefrontNames
  contentHosts: string[]
  /** The script that offers to pay by instalments; the sample storefront has a stand-in. */
  podeliWidget: string
  trackers: TrackersConfig
  /** How many serve the shop at once. */
  processes: number
  /** Milliseconds until a page that is still being rendered is left to the browser. */
  renderTimeout: number
  /** Proxies in front of this server, which are trusted to name the customer's address. */
  trustedProxies?: string
  /** Paths that have moved for good; without a city's prefix, `from` also without its first slash. */
  listHardRedirects: { from: string; to: string }[]
  /** Meta tags that other services ask for, by the name under which we know them. */
  externalMetaTags: Record<string, { name: string; content: string }>
  /** How long browsers may keep a file, by content type. */
  expireHeaders: Record<string, string> & { default: string }
}

/**
 * Settings of a running server:
 * - `PORT` and `HOST` to listen on,
 * - `SITE_ORIGIN`, such as "https://shop.example",
 * - `STOREFRONT_URL`, the origin of the storefront's API and pictures as this server reaches it,
 * - `SAMPLE_DIALECT=other`, with which the sample storefront answers as another one may (sample/speakOtherwise.ts),
 * - `STOREFRONT_NAMES`, JSON: what it names as it likes (`storefrontNames` in src/core/config.ts),
 * - `CONTENT_HOSTS`, such as "cdn.shop.example, youtube.com": whose pictures, videos and frames the editors may use,
 * - `PROCESSES`, as many as the machine has cores if left out; the sample storefront has enough with one,
 * - `RENDER_TIMEOUT` in milliseconds,
 * - `TRUSTED_PROXIES`, such as "10.0.0.0/8, 127.0.0.1",
 * - `TRACKERS`, JSON: the trackers of other companies (`TrackersConfig`), or "sample" for stand-ins,
 * - `DOMAIN_VERIFY_TOKEN`, with which Pinterest recognises the site's owner.
 */
export function readServerConfig(env: NodeJS.ProcessEnv = process.env): ServerConfig {
  const port = readSetting('PORT', env.PORT || '3000', 'a port from 1 to 65535', upTo(65_535))
  const ownOrigin = env.SITE_ORIGIN || import.meta.env.VITE_SITE_ORIGIN || `http://localhost:${port}`
  return {
    host: env.HOST || '0.0.0.0',
    port,
    siteOrigin: readSetting('SITE_ORIGIN', ownOrigin, 'an origin such as "https://shop.example"', toOrigin),
    storefrontUrl: env.STOREFRONT_URL
      ? readSetting('STOREFRONT_URL', env.STOREFRONT_URL, 'an address such as "https://api.shop.example"', toAddress)
      : undefined,
    storefrontNames: readSetting(
      'STOREFRONT_NAMES',
      env.STOREFRONT_NAMES || '{}',
      `JSON such as ${JSON.stringify(buildConfig.storefrontNames)}`,
      toStorefrontNames,
    ),
    contentHosts: readSetting(
      'CONTENT_HOSTS',
      env.CONTENT_HOSTS || buildConfig.contentHosts.join(),
      'hosts such as "cdn.shop.example, youtube.com"',
      toHosts,
    ),
    podeliWidget: buildConfig.podeliWidget || (env.STOREFRONT_URL ? '' : '/media/podeli-widget.js'),
    trackers: env.TRACKERS
      ? readSetting('TRACKERS', env.TRACKERS, '"sample", or JSON such as {"gtm":{"script":"https://…"}}', toTrackers)
      : buildConfig.trackers,
    processes: readSetting(
      'PROCESSES',
      // At least two: while one restarts, the other one serves.
      env.PROCESSES || String(env.STOREFRONT_URL ? Math.max(2, availableParallelism()) : 1),
      'a number of processes, from 1',
      upTo(1_000),
    ),
    renderTimeout: readSetting(
      'RENDER_TIMEOUT',
      env.RENDER_TIMEOUT || '3000',
      'a number of milliseconds, from 1',
      upTo(2 ** 31 - 1),
    ),
    trustedProxies: env.TRUSTED_PROXIES
      ? readSetting('TRUSTED_PROXIES', env.TRUSTED_PROXIES, 'addresses such as "10.0.0.0/8, 127.0.0.1"', toNetworks)
      : undefined,
    listHardRedirects: [{ from: 'services/discount', to: '/club' }],
    externalMetaTags: env.DOMAIN_VERIFY_TOKEN
      ? { domainSecurity: { name: 'p:domain_verify', content: env.DOMAIN_VERIFY_TOKEN } }
      : {},
    expireHeaders: { default: '30d', 'application/json': '24h', 'image/png': '7d' },
  }
}

/** The configuration that pages are rendered with. */
export const renderConfig = ({
  siteOrigin,
  storefrontUrl,
  storefrontNames,
  contentHosts,
  podeliWidget,
  trackers,
  renderTimeout,
}: ServerConfig): BuildConfig => ({
  ...buildConfig,
  baseUrl: siteOrigin,
  storefrontNames,
  contentHosts,
  podeliWidget,
  trackers,
  api: { ...buildConfig.api, hasApiHostEnv: true, urlInternal: storefrontUrl, timeout: renderTimeout },
  // Enough for a connection that broke; while the storefront is down, browsers do the waiting.
  retry: { limit: 2, delay: 50 },
  // Copies of what the storefront has: they go when a browser's storage is full.
  localCollections: {
    ...buildConfig.localCollections,
    keysForClear: ['/elasticCache/', '/cmspage/', '/cmsblock/', '/categories/', '/attributes/'],
  },
})
