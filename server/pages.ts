/*
 * Renders the app for an address and sends it as HTML, or sends the bare app for the browser to
 * render if that fails, takes too long or too much is under way. A request first passes the checks
 * for file names and moved addresses, then gets the storefront's facts, and its rendered result
 * becomes a redirect or goes through the template. All requests share those facts and one count of
 * running renderings. The request's nonce has to be set before sending, as the server's onSend
 * hook reads it.
 */
import { randomBytes } from 'node:crypto'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { type PageRequest, type RenderedPage, renderPage, unrenderedState } from '@/app/entry-server'
import { readCookies } from '@/data/readCookies'
import { renderConfig, type ServerConfig } from './config'
import type { PageTemplate } from './pageTemplate'
import { findHardRedirect, safeLocation } from './redirects'
import { sendCompressed } from './sendCompressed'
import { loadCities, loadStaticDomainSwitch, loadVideoSwitch, staleWhileRevalidate } from './storefrontFacts'

/** While so many pages are rendered the storefront hangs, and more would only fill the memory. */
const maxRendering = 100
/**
 * Such addresses get a 404 instead of a page: "/assets/x" and "/photo.JPG" match, "/catalog/shoes"
 * and "/index.html" don't.
 */
const fileName =
  /^\/assets\/|\.(avif|br|css|gif|gz|ico|jpe?g|js|json|map|mp4|pdf|php|png|svg|ttf|txt|webm|webmanifest|webp|woff2?|xml)$/i
const unrenderedHead = '<title>Вельмора</title>'
/** The app without a page: browsers keep it for the time when they are offline. */
const offlineCopy = '/index.html'

/** Answers every address that is neither a file nor a call with a page. */
export function addPages(
  server: FastifyInstance,
  config: ServerConfig & { storefrontUrl: string; version: string },
  template: PageTemplate,
) {
  const { storefrontUrl, siteOrigin, listHardRedirects, renderTimeout, version } = config
  const complain = (error: unknown) => server.log.warn(error, 'The storefront did not tell what every page needs')
  const getCities = staleWhileRevalidate(() => loadCities(storefrontUrl), [], complain)
  const getVideoSwitch = staleWhileRevalidate(() => loadVideoSwitch(storefrontUrl), false, complain)
  const pageConfig = renderConfig(config)
  const getStaticDomainSwitch = pageConfig.images.baseStaticUrl
    ? staleWhileRevalidate(() => loadStaticDomainSwitch(storefrontUrl), false, complain)
    : () => false
  let rendering = 0

  server.get('/*', async (request, reply) => {
    const [path = ''] = request.url.split('?')
    if (fileName.test(path)) return reply.callNotFound()
    // Set before the redirects, so that browsers ask again for a 301 too.
    reply.header('cache-control', 'private, no-cache')

    // Leaves one slash in front: "//other.example/a" becomes "/other.example/a", which a browser
    // can't take for another host.
    const url = request.url.replace(/^(https?:\/\/[^/?]*)?\/*/, '/')
    const [cities, isVideoAllowed, isStaticDomainActive] = await Promise.all([
      getCities(),
      getVideoSwitch(),
      getStaticDomainSwitch(),
    ])
    // An address that had to be tidied is redirected first; the list is searched when the browser
    // comes back with the tidy one.
    const moved = url === request.url ? findHardRedirect(url, listHardRedirects, cities) : url
    if (moved) return reply.redirect(moved, 301)

    const pageRequest = toPageRequest(request, {
      config: pageConfig,
      version,
      cities,
      isVideoAllowed,
      isStaticDomainActive,
    })
    const page = (await render(pageRequest, request)) ?? {
      status: 200,
      html: '',
      state: unrenderedState(pageRequest),
      head: unrenderedHead,
      modules: [],
      lateModules: [],
    }
    if (page.redirect !== undefined) {
      return reply.redirect(safeLocation(page.redirect, [siteOrigin, pageConfig.crossDomainHost]), page.status)
    }
    // The template's inline scripts and the policy in the headers must carry the same value, or
    // browsers refuse the scripts.
    request.nonce = randomBytes(16).toString('base64')
    reply.code(page.status).type('text/html; charset=utf-8')
    return sendCompressed(request, reply, template(page, request.nonce))
  })

  /** Gives nothing for a page that fails or takes too long: the browser prepares that one. */
  async function render(pageRequest: PageRequest, { log }: FastifyRequest): Promise<RenderedPage | undefined> {
    const path = pageRequest.url.split('?')[0]
    if (path === offlineCopy) return
    if (rendering >= maxRendering) return void log.warn({ path }, 'Too many pages at once')

    rendering++
    // Counts down when the rendering itself ends, not when the wait for it does: one that is late
    // still takes memory.
    const rendered = renderPage(pageRequest).finally(() => rendering--)
    let timer: NodeJS.Timeout | undefined
    const late = new Promise<never>((_, reject) => {
      timer = setTimeout(reject, renderTimeout, new Error(`Not ready after ${renderTimeout} ms`))
    })
    try {
      // Without await, a failure would leave this function uncaught and the timer would be cleared
      // at once.
      return await Promise.race([rendered, late])
    } catch (error) {
      log.error({ err: error, path }, 'The page could not be rendered')
    } finally {
      clearTimeout(timer)
    }
  }
}

function toPageRequest(
  { url, headers, ip }: FastifyRequest,
  facts: Pick<PageRequest, 'config' | 'version' | 'cities' | 'isVideoAllowed' | 'isStaticDomainActive'>,
): PageRequest {
  // Missing headers become empty strings. The address follows the server's trustProxy setting.
  return {
    url,
    cookies: readCookies(headers.cookie),
    userAgent: headers['user-agent'] ?? '',
    accept: headers.accept ?? '',
    userIp: ip,
    ...facts,
  }
}
