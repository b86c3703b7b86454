import { randomBytes } from 'node:crypto'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { deviceOf } from '@/app/deviceOf'
import { type PageRequest, type RenderedPage, renderPage, unrenderedState } from '@/app/entry-server'
import { readCookies } from '@/data/storage/readCookies'
import { renderConfig, type ServerConfig } from './config'
import type { PageTemplate } from './createPageTemplate'
import { reportPages, shorten } from './log'
import { findHardRedirect, safeLocation } from './redirects'
import { sendCompressed } from './sendCompressed'
import { sendStatus } from './sendStatus'
import { loadCities, loadStaticDomainSwitch, loadVideoSwitch, staleWhileRevalidate } from './storefrontFacts'
import { withoutHost } from './withoutHost'

/** Pages rendered at a time, in all processes. More wouldn't be ready in time, and each takes half a megabyte. */
const mostRendering = 300
/** In characters. Each link of a listing repeats the search text, up to a hundred times. */
const longestAddress = 4_000
const fileName =
  /^\/assets\/|\.(avif|br|css|gif|gz|ico|jpe?g|js|json|map|mp4|pdf|php|png|svg|ttf|txt|webm|webmanifest|webp|woff2?|xml)$/i
/** The app without a page: browsers keep it for the time when they are offline. */
const offlineCopy = '/index.html'

type UntimedRequest = Omit<PageRequest, 'deadline'>

/** Answers every address that is neither a file nor a call with a page. */
export function addPages(
  server: FastifyInstance,
  config: ServerConfig & { storefrontUrl: string; version: string },
  template: PageTemplate,
) {
  const { storefrontUrl, siteOrigin, listHardRedirects, renderTimeout, processes, version } = config
  const complain = (error: unknown) => server.log.warn(error, 'The storefront did not tell what every page needs')
  const getCities = staleWhileRevalidate(() => loadCities(storefrontUrl), [], complain)
  const getVideoSwitch = staleWhileRevalidate(() => loadVideoSwitch(storefrontUrl), false, complain)
  const pageConfig = renderConfig(config)
  const getStaticDomainSwitch = pageConfig.images.baseStaticUrl
    ? staleWhileRevalidate(() => loadStaticDomainSwitch(storefrontUrl), false, complain)
    : () => false
  const reportLost = reportPages<{ error: Error; path: string }>(processes, ({ error, path }, pages) =>
    server.log.error(
      { ...shorten({ error: `${error.stack ?? error}`, path }), pages },
      'Pages were left to the browser',
    ),
  )
  const maxRendering = Math.ceil(mostRendering / processes)
  let rendering = 0

  server.get('/*', async (request, reply) => {
    if (request.url.length > longestAddress) return sendStatus(reply, 414)
    const [path = ''] = request.url.split('?')
    if (fileName.test(path)) return reply.callNotFound()
    reply.header('cache-control', 'private, no-cache')

    const url = withoutHost(request.url).replace(/^\/+/, '/')
    const [cities, isVideoAllowed, isStaticDomainActive] = await Promise.all([
      getCities(),
      getVideoSwitch(),
      getStaticDomainSwitch(),
    ])
    const moved = url === request.url ? findHardRedirect(url, listHardRedirects, cities) : url
    if (moved) return reply.redirect(safeLocation(moved, [siteOrigin]), 301)

    const pageRequest = toPageRequest(request, {
      config: pageConfig,
      version,
      cities,
      isVideoAllowed,
      isStaticDomainActive,
    })
    const page = path === offlineCopy ? unrendered(pageRequest) : await render(pageRequest).catch(leaveToBrowser)
    function leaveToBrowser(error: Error) {
      reportLost(error.message, { error, path })
      if (deviceOf(pageRequest.userAgent) !== 'bot') return unrendered(pageRequest)
      // A search engine would take the empty page for the real one.
      reply.header('retry-after', 60)
      return unrendered(pageRequest, 503)
    }
    if (page.redirect !== undefined) {
      return reply.redirect(safeLocation(page.redirect, [siteOrigin, pageConfig.crossDomainHost]), page.status)
    }
    request.nonce = randomBytes(16).toString('base64')
    reply.code(page.status).type('text/html; charset=utf-8')
    return sendCompressed(request, reply, template(page, request.nonce))
  })

  /** Fails for a page that takes too long, and at once while there are too many. */
  async function render(pageRequest: UntimedRequest): Promise<RenderedPage> {
    if (rendering >= maxRendering) throw new Error('Too many pages at once')

    const deadline = new AbortController()
    const late = new Promise<never>((_, reject) => {
      deadline.signal.onabort = () => reject(deadline.signal.reason)
    })
    const timer = setTimeout(() => deadline.abort(new Error(`Not ready after ${renderTimeout} ms`)), renderTimeout)
    rendering++
    const rendered = renderPage({ ...pageRequest, deadline: deadline.signal }).finally(() => rendering--)
    return Promise.race([rendered, late]).finally(() => clearTimeout(timer))
  }
}

/** A page without content: the browser renders it. */
const unrendered = (request: UntimedRequest, status = 200): RenderedPage => ({
  status,
  html: '',
  state: unrenderedState(request),
  head: '<title>Вельмора</title>',
  modules: [],
  lateModules: [],
})

function toPageRequest(
  { url, headers, ip }: FastifyRequest,
  facts: Pick<PageRequest, 'config' | 'version' | 'cities' | 'isVideoAllowed' | 'isStaticDomainActive'>,
): UntimedRequest {
  return {
    url,
    cookies: readCookies(headers.cookie),
    userAgent: headers['user-agent'] ?? '',
    accept: headers.accept ?? '',
    userIp: ip,
    ...facts,
  }
}
