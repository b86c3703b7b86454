import { type FastifyInstance, type FastifyServerOptions, LogController } from 'fastify'
import { setServerLogSink } from '@/data/log/sendLogRecord'
import { oncePerSecond } from './oncePerSecond'

/** Characters that move a terminal's cursor, break a line or turn the direction of a text. */
const steering = /[\u007f-\u009f\u2028-\u202e\u2066-\u2069]/g

/** Whoever starts the server says where it listens. */
class QuietStart extends LogController {
  serverListening() {}
}

/** One JSON record a line. What strangers wrote stands in it as plain characters. */
export const logOptions = (write: (line: string) => void): FastifyServerOptions => ({
  logger: {
    stream: {
      write: line => write(line.replace(steering, sign => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`)),
    },
    // A query may hold tokens.
    serializers: { req: ({ method, url }) => ({ method, path: url.split('?')[0] }) },
  },
  logController: new QuietStart({ disableRequestLogging: true }),
})

/** Of one sender in a second: more would only say the same, or fill the log. */
const mostRecords = 10
/** In characters. */
const longestRecord = 8_000

/** The longest parts lose their end: with a failed "add to cart" comes the whole product. */
function shorten(record: object) {
  let left = longestRecord
  const parts = Object.entries(record).map(([name, value]) => ({ name, value, text: JSON.stringify(value) }))
  parts.sort((one, other) => one.text.length - other.text.length)
  const kept = parts.flatMap(({ name, value, text }) => {
    const room = left - name.length
    left = room - text.length
    if (left >= 0) return [[name, value]]
    return room > 0 ? [[name, { beginning: text.slice(0, room) }]] : []
  })
  return Object.fromEntries(kept)
}

/** Takes the records that the app writes of its failures and notable events, in browsers and while a page is rendered. */
export function addLogCollector(server: FastifyInstance) {
  const reportRendering = oncePerSecond<object>((record, times) => server.log.info({ ...record, times }, 'app'))
  setServerLogSink((record, ip) => reportRendering(record.message, { record, ip }))
  server.register(async scope => {
    scope.removeContentTypeParser('text/plain')
    const countRecord = oncePerSecond<string>((ip, times) => {
      if (times > mostRecords) server.log.warn({ ip, records: times - mostRecords }, 'A sender had too much to report')
    })
    // Before the record is read, which takes longer than writing it.
    scope.addHook('onRequest', async ({ ip }, reply) => {
      if (countRecord(ip, ip) > mostRecords) return reply.code(204).send()
    })
    scope.post('/logger', { bodyLimit: 64 * 1024 }, ({ body, headers, ip, log }, reply) => {
      if (typeof body !== 'object' || body === null || Array.isArray(body)) return reply.code(400).send()
      log.info({ record: shorten(body), ip, userAgent: headers['user-agent']?.slice(0, 500) }, 'app')
      return reply.code(204).send()
    })
  })
}
