import httpProxy from '@fastify/http-proxy'
import type { FastifyInstance, FastifyReply, RawServerBase, RouteGenericInterface } from 'fastify'

const paths = ['api', 'es', 'elastic', 'mobile-api', 'mobile-es', 'mobile-elastic', 'mobile-img', 'media']

/** The storefront's own form of a failure, with a text that customers may read. */
const sendFailure = (reply: FastifyReply<RouteGenericInterface, RawServerBase>, code: number) =>
  reply.code(code).send({ result: { error: 'Извините, сервис временно недоступен' }, code })

/** Passes calls, pictures and videos on to the storefront, as streams. */
export function addStorefrontProxy(server: FastifyInstance, storefrontUrl: string, siteOrigin: string) {
  const site = new URL(siteOrigin)
  server.register(httpProxy, {
    upstream: storefrontUrl,
    routes: paths.map(path => `/${path}/*`),
    // The client decides what may be sent twice.
    maxRetriesOn503: 0,
    disableRequestLogging: true,
    destroyAgent: true,
    undici: { connections: 256, headersTimeout: 65_000, bodyTimeout: 65_000 },
    replyOptions: {
      // Whatever the sender claims, the storefront learns from us who asks, and on which site: links in its letters lead there.
      rewriteRequestHeaders: ({ ip }, headers) => ({
        ...headers,
        // Answered here: the sender goes on with its body.
        expect: undefined,
        forwarded: undefined,
        'proxy-authorization': undefined,
        'x-real-ip': ip,
        'x-forwarded-for': ip,
        'x-forwarded-proto': site.protocol.slice(0, -1),
        'x-forwarded-host': site.host,
      }),
      // It may name itself by the address at which only this server reaches it.
      rewriteHeaders: ({ 'x-powered-by': _, location, ...headers }) => ({
        ...headers,
        ...(location && { location: location.replace(storefrontUrl, '') || '/' }),
      }),
      onError: (reply, { error }) =>
        sendFailure(reply, (error as { statusCode?: number }).statusCode === 504 ? 504 : 502),
      /** An error page of the storefront or of a server before it is nothing that the app could read or show. */
      onResponse(_request, reply, { stream, headers, statusCode }) {
        if (statusCode < 400 || /json/.test(String(headers['content-type']))) return reply.send(stream)
        stream.resume()
        for (const name of ['content-length', 'content-encoding', 'content-type']) reply.removeHeader(name)
        return sendFailure(reply, statusCode)
      },
    },
  })
}
