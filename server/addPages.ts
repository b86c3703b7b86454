import { randomBytes } from 'node:crypto'
import { once } from 'node:events'
import type { ServerResponse } from 'node:http'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { deviceOf } from '@/app/deviceOf'
import { type PageRequest, type RenderedPage, renderPage, unrenderedState } from '@/app/entry-server'
import { onePageAtATime } from '@/core/onePageAtATime'
import { senderOf } from '@/core/senderOf'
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
/** The same for one address: there is always room for others. */
const mostOfSender = 200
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
  /** Who has asked for each page. */
  const rendering: string[] = []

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
    if (request.raw.socket.destroyed) return reply.hijack()
    const moved = url === request.url ? findHardRedirect(url, listHardRedirects, cities) : url
    if (moved) return reply.redirect(safeLocation(moved, [siteOrigin]), 301)

    const pageRequest = toPageRequest(request, {
      config: pageConfig,
      version,
      cities,
      isVideoAllowed,
      isStaticDomainActive,
    })
    const rendered = path === offlineCopy ? undefined : await render(pageRequest, reply.raw).catch(report)
    function report(error: Error) {
      if (!reply.raw.destroyed) reportLost(error.message, { error, path })
    }
    // Thousands of pages that are left to the browser would hold up calls, too.
    if (!rendered) {
      const turn = onePageAtATime(senderOf(pageRequest.userIp), () => !reply.raw.destroyed)
      await Promise.race([turn, once(reply.raw, 'close')])
    }
    if (reply.raw.destroyed) return reply.hijack()
    const page = rendered ?? unrendered(pageRequest)
    if (!rendered && path !== offlineCopy && deviceOf(pageRequest.userAgent) === 'bot') {
      // A search engine would take the empty page for the real one.
      page.status = 503
      reply.header('retry-after', 60)
    }
    if (page.redirect !== undefined) {
      return reply.redirect(safeLocation(page.redirect, [siteOrigin, pageConfig.crossDomainHost]), page.status)
    }
    request.nonce = randomBytes(16).toString('base64')
    reply.code(page.status).type('text/html; charset=utf-8')
    return sendCompressed(request, reply, template(page, request.nonce))
  })

  /** Fails for a page that takes too long or whose customer has left, and at once while there are too many. */
  async function render(pageRequest: UntimedRequest, answer: ServerResponse): Promise<RenderedPage> {
    const sender = senderOf(pageRequest.userIp)
    const ofSender = rendering.filter(other => other === sender)
    if (rendering.length * processes >= mostRendering || ofSender.length * processes >= mostOfSender) {
      throw new Error('Too many pages at once')
    }

    const deadline = new AbortController()
    const late = new Promise<never>((_, reject) => {
      deadline.signal.onabort = () => reject(deadline.signal.reason)
    })
    const timer = setTimeout(() => deadline.abort(new Error(`Not ready after ${renderTimeout} ms`)), renderTimeout)
    answer.on('close', () => deadline.abort(new Error('Nobody waits for it')))
    rendering.push(sender)
    const rendered = renderPage({ ...pageRequest, deadline: deadline.signal }).finally(() =>
      rendering.splice(rendering.indexOf(sender), 1),
    )
    return Promise.race([rendered, late]).finally(() => clearTimeout(timer))
  }
}

/** A page without content: the browser renders it. */
const unrendered = (request: UntimedRequest): RenderedPage => ({
  status: 200,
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
