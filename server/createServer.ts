import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import fastify, { type FastifyInstance, type FastifyReply } from 'fastify'
import { addClientFiles } from './addClientFiles'
import { addPages } from './addPages'
import { addStorefrontProxy } from './addStorefrontProxy'
import { closeQuickly } from './closeQuickly'
import { renderConfig, type ServerConfig } from './config'
import { createPageTemplate } from './createPageTemplate'
import { createSecurityHeaders } from './createSecurityHeaders'
import { limitConnections } from './limitConnections'
import { addLogCollector, logOptions, writeTo } from './log'
import { oncePerSecond } from './oncePerSecond'
import { sendStatus } from './sendStatus'

declare module 'fastify' {
  interface FastifyRequest {
    /** Admits the inline script of the page that answers this request. */
    nonce: string
  }
}

export interface ServerOptions extends ServerConfig {
  storefrontUrl: string
  /** The client's build. */
  clientFolder: string
  writeLog?(line: string): void
}

function sendMissing(method: string, reply: FastifyReply) {
  if (method === 'GET' || method === 'HEAD') return sendStatus(reply, 404)
  return sendStatus(reply.header('allow', 'GET, HEAD'), 405)
}

export function createServer(options: ServerOptions): FastifyInstance {
  const { clientFolder, writeLog = writeTo(process.stdout) } = options
  const readBuilt = (name: string) => readFileSync(join(clientFolder, name), 'utf8')
  const manifest = JSON.parse(readBuilt('manifest.json'))
  // Changes exactly when browsers get other files.
  const version = createHash('sha256').update(readBuilt('manifest.json')).digest('hex').slice(0, 12)
  const securityHeaders = createSecurityHeaders(renderConfig(options))

  const server = fastify({
    ...logOptions(writeLog),
    trustProxy: options.trustedProxies ?? false,
    // Photos of a return or of a review take their time on a slow line.
    requestTimeout: 900_000,
    // Ends a connection on which nothing moves: an answer that nobody reads stays in our memory.
    connectionTimeout: 120_000,
    // The data of a printed statement stands in its address.
    http: { maxHeaderSize: 2 ** 16 },
    routerOptions: { maxParamLength: 4_000 },
    frameworkErrors: (_error, _request, reply) => sendStatus(reply, 400),
  })
  closeQuickly(server)
  limitConnections(server)
  server.decorateRequest('nonce', '')
  server.addHook('onRequest', async ({ headers, is404, method }, reply) => {
    // Browsers tell a body's length. Who doesn't may send it in pieces of one byte, and each takes hundreds in our memory.
    if (headers['transfer-encoding']) return sendStatus(reply, 411)
    // Before a body is read that nobody needs.
    if (is404) return sendMissing(method, reply)
  })
  server.addHook('onSend', async ({ nonce, raw }, reply) => {
    reply.headers(securityHeaders(nonce))
    // If a request is answered before its body has been read, its connection can't take the next one.
    if (!raw.complete) reply.header('connection', 'close')
    // A worker obeys the policy that comes with its script, and has to fetch whatever any page shows.
    if (/javascript/.test(String(reply.getHeader('content-type')))) reply.removeHeader('content-security-policy')
  })
  server.setNotFoundHandler(({ method }, reply) => sendMissing(method, reply))
  const reportFailure = oncePerSecond<object>((failure, requests) =>
    server.log.error({ ...failure, requests }, 'A request failed'),
  )
  server.setErrorHandler((error: Error & { statusCode?: number }, { method, url }, reply) => {
    const { statusCode = 500, message } = error
    if (statusCode >= 500) reportFailure(message, { err: error, method, path: url.split('?')[0] })
    return sendStatus(reply, statusCode)
  })

  server.get('/version', (_request, reply) => reply.header('cache-control', 'no-store').send({ version }))
  addLogCollector(server, options.processes)
  addStorefrontProxy(server, options)
  addClientFiles(server, clientFolder, options.expireHeaders)
  addPages(
    server,
    { ...options, version },
    createPageTemplate(
      readBuilt('index.html'),
      manifest,
      Object.values(options.externalMetaTags),
      JSON.parse(readBuilt('styles.json')),
    ),
  )
  return server
}
