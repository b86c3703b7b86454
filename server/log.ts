import type { Writable } from 'node:stream'
import { type FastifyError, type FastifyInstance, type FastifyServerOptions, LogController } from 'fastify'
import { senderOf } from '@/core/senderOf'
import { setServerLogSink } from '@/data/log/sendLogRecord'
import { oncePerSecond } from './oncePerSecond'
import { sendStatus } from './sendStatus'

/** Characters that move a terminal's cursor, break a line or turn the direction of a text. */
const steering = /[\u007f-\u009f\u2028-\u202e\u2066-\u2069]/g

const spellOut = (json: string) =>
  json.replace(steering, sign => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`)

/** Fastify would log the server's address, which `main.ts` already prints. */
class QuietStart extends LogController {
  serverListening() {}
}

/** In bytes. */
const mostUnread = 4 * 2 ** 20

/** Drops records while nobody reads the log: kept for later, they would fill the memory. */
export const writeTo = (output: Writable) => (line: string) => {
  if (output.writableLength < mostUnread) output.write(line)
}

/** One JSON record a line. What strangers wrote stands in it as plain characters. */
export const logOptions = (write: (line: string) => void): FastifyServerOptions => ({
  logger: {
    stream: {
      write: line => write(spellOut(line)),
    },
    // A query may hold tokens.
    serializers: { req: ({ method, url }) => ({ method, path: url.split('?')[0] }) },
  },
  logController: new QuietStart({ disableRequestLogging: true }),
})

/** Records of one sender in a second, in all processes together: more would only repeat the same, or fill the log. */
const mostRecords = 10
/** In bytes. */
const longestRecord = 8_000
/** Milliseconds until a record has to be here. */
const longestWait = 20_000

/** In bytes, as it will be written: a control character takes six. */
const sizeOf = (value: unknown) => Buffer.byteLength(spellOut(JSON.stringify(value)))

/** The longest parts lose their end: with a failed "add to cart" comes the whole product. */
export function shorten(record: object) {
  let left = longestRecord
  const parts = Object.entries(record).map(([name, value]) => ({ name, value, size: sizeOf(value) }))
  parts.sort((one, other) => one.size - other.size)
  const kept = parts.flatMap(({ name, value, size }) => {
    const room = left - sizeOf(name)
    left = room - size
    if (left >= 0) return [[name, value]]
    return room > 0 ? [[name, { beginning: cut(JSON.stringify(value), room) }]] : []
  })
  return Object.fromEntries(kept)
}

/** As much of the beginning as has room. */
function cut(text: string, room: number): string {
  const size = sizeOf(text)
  return text && size > room ? cut(text.slice(0, Math.floor((text.length * room) / size)), room) : text
}

/** Kinds of failures that are written in a second, in all processes together. */
const mostKinds = 20

/** Joins reports of pages. An address that somebody makes up can make each of a new kind, so only some are written. */
export function reportPages<Report>(processes: number, write: (report: Report, times: number) => void) {
  const mostHere = Math.ceil(mostKinds / processes)
  let written = 0
  return oncePerSecond<Report>((report, times) => {
    if (!written) setTimeout(() => (written = 0), 1000)
    if (written++ < mostHere) write(report, times)
  })
}

/** Takes the records that the app writes of its failures and notable events, in browsers and while a page is rendered. */
export function addLogCollector(server: FastifyInstance, processes: number) {
  const mostHere = Math.ceil(mostRecords / processes)
  const reportRendering = reportPages<{ record: object; ip: string }>(processes, ({ record, ip }, times) =>
    server.log.info({ record: shorten(record), ip, times }, 'app'),
  )
  setServerLogSink((record, ip) => reportRendering(record.message, { record, ip }))
  server.register(async scope => {
    scope.removeContentTypeParser('text/plain')
    const countRecord = oncePerSecond<string>((ip, times) => {
      if (times > mostHere) server.log.warn({ ip, records: times - mostHere }, 'A sender had too much to report')
    })
    // Before the record is read, which takes longer than writing it.
    scope.addHook('onRequest', async ({ ip, raw }, reply) => {
      if (countRecord(senderOf(ip), ip) > mostHere) return reply.code(204).send()
      // Thousands that never come whole would fill the memory.
      setTimeout(() => raw.complete || raw.destroy(), longestWait).unref()
    })
    // Brackets that are nested 30,000 deep can be read, but not written again.
    scope.setErrorHandler<FastifyError>(({ statusCode = 400 }, _request, reply) => sendStatus(reply, statusCode))
    scope.post('/logger', { bodyLimit: 256 * 1024 }, ({ body, headers, ip, log }, reply) => {
      if (typeof body !== 'object' || body === null || Array.isArray(body)) return reply.code(400).send()
      log.info({ record: shorten(body), ip, userAgent: headers['user-agent']?.slice(0, 500) }, 'app')
      return reply.code(204).send()
    })
  })
}
