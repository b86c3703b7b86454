import { setTimeout as wait } from 'node:timers/promises'
import fastify, { type FastifyReply, type FastifyRequest } from 'fastify'
import { type Answers, Refusal } from './answers'
import { findFlaws } from './findFlaws'
import { restock } from './orders/restock'
import { addBank } from './routes/bank'
import { addFrames } from './routes/frames'
import { addPictures } from './routes/pictures'
import { addPodeliWidget } from './routes/podeliWidget'
import { addStatement } from './routes/statement'
import { addTrackers } from './routes/trackers'
import { addVideos } from './routes/videos'
import { type Fault, Shop } from './Shop'
import { speakOtherwise } from './speakOtherwise'

const unavailable = { result: { error: 'Сервис временно недоступен' } }

/** All tables of answers that the files in `routes` export. */
const files = import.meta.glob<object>(['./routes/*.ts', '!**/*.test.ts'], { eager: true })
const tables: Answers[] = Object.values(files)
  .flatMap(file => Object.values(file))
  .filter(table => typeof table === 'object')

declare module 'fastify' {
  interface FastifyRequest {
    shop: Shop
    fault?: Fault
  }
}

interface StorefrontOptions {
  port?: number
  /** Takes what customers would get by SMS or e-mail, and what is wrong with a call. */
  print?: (line: string) => void
  /** Answers take other forms: see speakOtherwise.ts. */
  speaksOtherwise?: boolean
}

/**
 * Starts the made-up storefront. `url` + "/~NAME" is a shop of its own, made at first use, so that tests that run at
 * the same time don't disturb each other.
 */
export async function startStorefront({
  port = 0,
  print,
  speaksOtherwise = process.env.SAMPLE_DIALECT === 'other',
}: StorefrontOptions = {}) {
  const shops = new Map<string, Shop>()
  const server = fastify({
    bodyLimit: 48 * 2 ** 20,
    routerOptions: { maxParamLength: 4000, ignoreTrailingSlash: true },
    forceCloseConnections: true,
    // A statement's data is part of its address, which gets long.
    http: { maxHeaderSize: 2 ** 16 },
    rewriteUrl: ({ url = '/' }) => url.replace(/^\/~[^/?]*/, '').replace(/^\/mobile-(api|es|elastic)\//, '/$1/') || '/',
  })
  const isControl = (request: FastifyRequest) => request.url.startsWith('/test/')
  const isPicture = (request: FastifyRequest) => /^\/(mobile-img|media)\//.test(request.url)
  const plainPath = (request: FastifyRequest) => request.url.split('?')[0]

  // A call may say "application/json" and have no body, and a log record may come as plain text.
  server.removeAllContentTypeParsers()
  server.addContentTypeParser('*', { parseAs: 'string' }, async (_: FastifyRequest, text: string) =>
    text ? JSON.parse(text) : undefined,
  )

  // Browsers may ask from any origin.
  server.addHook('onRequest', async (request, reply) => {
    reply.headers({
      'access-control-allow-origin': '*',
      'access-control-allow-methods': 'GET, POST, DELETE',
      'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
      'access-control-max-age': 600,
    })
    if (request.method === 'OPTIONS') return reply.code(204).send()

    const name = /^\/~([^/?]*)/.exec(request.originalUrl)?.[1] ?? ''
    if (!shops.has(name)) shops.set(name, new Shop(print, speaksOtherwise))
    request.shop = shops.get(name)!
    reply.header('date', new Date(request.shop.now()).toUTCString())
  })

  server.addHook('preHandler', async (request, reply) => {
    if (isControl(request)) return
    if (!isPicture(request)) {
      restock(request.shop)
      const call = {
        method: request.method,
        path: request.originalUrl.replace(/^\/~[^/?]*|\?.*/g, ''),
        query: request.query as Record<string, string>,
        headers: request.headers as Record<string, string>,
        body: request.body,
      }
      request.shop.calls.push(call)
      for (const flaw of findFlaws(`${request.method} ${request.routeOptions.url}`, call)) {
        request.shop.flaws.push(flaw)
        request.shop.print(flaw)
      }
      // `npm start` may run for days.
      if (request.shop.calls.length > 5_000) request.shop.calls.shift()
    }
    const fault = request.shop.takeFault(request.method, plainPath(request))
    request.fault = fault
    // A delay doesn't keep a closed storefront's process running.
    if (fault?.ms) await wait(fault.ms, undefined, { ref: false })
    if (fault?.do === 'fail') {
      return reply.code(fault.status ?? 500).send(fault.body ?? unavailable)
    }
    if (fault?.do === 'rubbish')
      return reply.type('text/html').send(fault.body ?? '<html><body>Bad gateway</body></html>')
  })

  server.addHook('onSend', async (request, reply, payload) => {
    const { fault } = request
    if (fault?.do !== 'lose') return payload
    if (fault.status) {
      reply.code(fault.status)
      return JSON.stringify(fault.body ?? unavailable)
    }
    reply.hijack()
    request.raw.socket.destroy()
  })

  for (const [call, answer] of tables.flatMap(table => Object.entries(table))) {
    const [method, url] = call.split(' ')
    server.route({
      method,
      url,
      handler: async (request, reply) => {
        const result = await answer({
          shop: request.shop,
          params: request.params as Record<string, string>,
          query: request.query as Record<string, string>,
          headers: request.headers as Record<string, string>,
          body: request.body,
          cityId: Number(request.headers['x-city-id']) || 1,
        })
        if (isControl(request)) return reply.send(result ?? null)
        const said = request.shop.speaksOtherwise ? speakOtherwise(call, result, request.body) : result
        return reply.send({ result: said ?? null })
      },
    })
  }

  addPictures(server)
  addVideos(server)
  addBank(server)
  addStatement(server)
  addFrames(server)
  addPodeliWidget(server)
  addTrackers(server)

  server.setNotFoundHandler((request, reply) => {
    const call = `${request.method} ${plainPath(request)}`
    request.shop.unknownCalls.push(call)
    console.error(`The sample storefront does not know the call ${call}`)
    return reply
      .code(501)
      .send({ result: { error: `The sample storefront does not know the call ${call}` }, code: 501 })
  })
  server.setErrorHandler((error: Error, request, reply) => sendFailure(error, request, reply))

  await server.listen({ port, host: '127.0.0.1' })
  const address = server.server.address() as { port: number }
  return { url: `http://127.0.0.1:${address.port}`, close: () => server.close() }
}

/** The search index fails with a status, the storefront API with an error inside the answer. */
function sendFailure(error: Error & { statusCode?: number }, request: FastifyRequest, reply: FastifyReply) {
  const isRefusal = error instanceof Refusal
  // The address itself may hold a customer's token.
  if (!isRefusal) console.error(`The sample storefront failed at ${request.method} ${request.routeOptions.url}:`, error)
  const code = isRefusal ? error.code : (error.statusCode ?? 500)
  const isIndex = /^\/(es|elastic)\//.test(request.url)
  return reply.code(isRefusal && !isIndex ? 200 : code).send({ result: { error: error.message }, code })
}
