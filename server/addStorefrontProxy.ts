import * as http from 'node:http'
import * as https from 'node:https'
import { PassThrough } from 'node:stream'
import { TLSSocket } from 'node:tls'
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify'
import { senderOf } from '@/core/senderOf'
import { withoutSlash } from '@/core/withoutSlash'
import type { ServerConfig } from './config'
import { oncePerSecond } from './oncePerSecond'
import { sendStatus } from './sendStatus'
import { withoutHost } from './withoutHost'

const paths = ['api', 'es', 'elastic', 'mobile-api', 'mobile-es', 'mobile-elastic', 'mobile-img', 'media']
const methods = ['DELETE', 'GET', 'HEAD', 'OPTIONS', 'PATCH', 'POST', 'PUT']

/** Whether the path stays inside the folders above, however the storefront may decode it. */
const isSafe = (path: string) => !/[\\\p{Cc}]|(^|\/)\.\.?(;|\/|$)/u.test(decodeURIComponent(path))

/** Headers that describe a single connection: the browser's and the storefront's are two. */
const ofConnection = /^(connection|keep-alive|proxy-.+|te|trailer|upgrade)$/
/** Senders could claim anything in these; the server sets them anew, or answers them itself ("expect"). */
const notPassedOn =
  /_|ip(v\d)?$|method-override$|^(expect|(x-)?forwarded.*|host|proxy|x-(host|(http|original|remote|rewrite)-.+))$/
/**
 * Calls of one address, in all processes, for which the storefront waits: the customer hasn't sent all of it yet, or
 * doesn't take the answer as fast as it comes. Each takes one of the storefront's connections. Offices and mobile
 * networks share an address.
 */
const mostWaiting = 100

/** Bytes of a body. */
const longestWhole = 64 * 1024
/** Of a body that is kept until it's whole. One that comes byte by byte would take hundreds of times its size. */
const mostPieces = 500

/** The storefront's own form of a failure, with a text that customers may read. */
const sendFailure = (reply: FastifyReply, code: number) =>
  reply.code(code).send({ result: { error: 'Извините, сервис временно недоступен' }, code })

/** Passes calls, pictures and videos on to the storefront, as streams. */
export function addStorefrontProxy(
  server: FastifyInstance,
  { storefrontUrl, siteOrigin, processes }: Pick<ServerConfig, 'siteOrigin' | 'processes'> & { storefrontUrl: string },
) {
  const site = new URL(siteOrigin)
  const folder = withoutSlash(new URL(storefrontUrl).pathname)
  const { Agent, request: call } = storefrontUrl.startsWith('https:') ? https : http
  // Each call may have a connection of its own, so that none waits behind others that hang. Idle ones close soon: the
  // storefront might close them just when the next order comes.
  const agent = new Agent({ keepAlive: true, timeout: 4_000, maxFreeSockets: 1_000 })
  const reportFailure = oncePerSecond<{ err: Error; path: string }>((failure, calls) =>
    server.log.warn({ ...failure, calls }, 'The storefront did not answer'),
  )
  /** By sender. On whose connection something has moved last stands last. */
  const waiting = new Map<http.IncomingMessage, string>()
  // Twice a process's share: connections don't come evenly.
  const mostHere = Math.min(mostWaiting, Math.ceil((2 * mostWaiting) / processes))

  /** Beyond the limit, the calls end that have let the storefront wait longest. */
  function waitFor(call: http.IncomingMessage, sender: string) {
    waiting.delete(call)
    waiting.set(call, sender)
    const ofSender = [...waiting.keys()].filter(other => waiting.get(other) === sender)
    for (const { socket } of ofSender.slice(0, -mostHere)) socket.destroy()
  }

  async function passOn({ raw, method, url, ip }: FastifyRequest, reply: FastifyReply) {
    const address = withoutHost(url)
    const [path = ''] = address.split('?')
    if (!isSafe(path)) return sendStatus(reply, 400)

    // Half of an ordinary call costs the storefront nothing: it is called once all of it is here. Photos come as a stream.
    const body = raw.pipe(new PassThrough({ highWaterMark: longestWhole }))
    await new Promise<void>(resolve => {
      let pieces = 0
      raw.on('close', resolve).on('pause', resolve)
      raw.on('data', () => ++pieces > mostPieces && resolve())
    })
    if (raw.socket.destroyed) return reply.hijack()

    const sent = call(storefrontUrl, {
      path: folder + address,
      method,
      agent,
      timeout: 65_000,
      headers: {
        ...withoutHeaders(raw.headers, ofConnection, notPassedOn),
        // Whatever the sender claims, the storefront learns from us who asks, and on which site: links in its letters lead there.
        'x-real-ip': ip,
        'x-forwarded-for': ip,
        'x-forwarded-proto': site.protocol.slice(0, -1),
        'x-forwarded-host': site.host,
      },
    })
    let failureCode = 502
    sent.on('timeout', () => {
      if (!raw.complete) return // the customer's line is the slow one
      failureCode = 504
      sent.destroy(new Error('Nothing came in time'))
    })
    function giveUp() {
      // An order that has been sent whole goes on, even if the customer's connection breaks.
      if (method === 'GET' || !raw.complete) drop(sent)
    }
    reply.raw.on('close', giveUp)
    const sender = senderOf(ip)
    const goOn = () => waiting.delete(raw)
    if (!raw.complete) waitFor(raw, sender)
    raw.on('data', () => goOn() && waiting.set(raw, sender)).on('end', goOn)
    sent.on('close', goOn)
    const answered = new Promise<http.IncomingMessage>((resolve, reject) =>
      sent
        .on('response', resolve)
        .on('error', reject)
        .on('close', () => reject(new Error('No answer'))),
    )
    body.pipe(sent)

    try {
      const answer = await answered
      // From here on the time limit of the customer's connection is enough.
      sent.setTimeout(0)
      if (reply.raw.destroyed) {
        answer.resume()
        return reply.hijack()
      }
      // It also pauses once it has ended.
      answer.on('pause', () => sent.destroyed || waitFor(raw, sender)).on('resume', goOn)
      return sendAnswer(answer, reply)
    } catch (error) {
      sent.destroy()
      const err = error as Error
      if (!reply.raw.destroyed) reportFailure(err.message, { err, path })
      return sendFailure(reply, failureCode)
    }
  }

  function sendAnswer(answer: http.IncomingMessage, reply: FastifyReply) {
    const { statusCode = 502 } = answer
    /** The app can't read an error page (HTML) of the storefront or of a server before it. */
    if (statusCode >= 400 && !/json/.test(String(answer.headers['content-type']))) {
      answer.resume()
      return sendFailure(reply, statusCode)
    }
    reply.code(statusCode)
    const headers = withoutHeaders(answer.headers, ofConnection, /^(transfer-encoding|x-powered-by)$/)
    for (const [name, value] of Object.entries(headers)) http.validateHeaderValue(name, String(value))
    // The storefront may redirect to its internal address, which browsers can't reach.
    if (headers.location) headers.location = headers.location.replace(storefrontUrl, '') || '/'
    return reply.headers(headers).send(answer)
  }

  server.register(async scope => {
    scope.removeAllContentTypeParsers()
    scope.addContentTypeParser('*', (_request, _body, done) => done(null))
    for (const path of paths) scope.route({ method: methods, url: `/${path}/*`, handler: passOn })
  })
}

/**
 * Ends a call that nobody waits for. Whoever closes a connection as usual keeps its port for a minute: strangers who ask
 * and leave would use up all, and nobody could order. With https it's the storefront that closes.
 */
function drop(call: http.ClientRequest) {
  if (call.destroyed) return
  if (call.socket && !(call.socket instanceof TLSSocket)) call.socket.resetAndDestroy()
  call.destroy()
}

const withoutHeaders = (headers: http.IncomingHttpHeaders, ...kinds: RegExp[]): http.IncomingHttpHeaders =>
  Object.fromEntries(Object.entries(headers).filter(([name]) => !kinds.some(kind => kind.test(name))))
