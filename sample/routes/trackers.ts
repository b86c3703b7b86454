import type { FastifyInstance } from 'fastify'
import type { Answers } from '../answers'
import type { Shop } from '../Shop'

/** What a page told a tracker. */
export interface TrackedRecord {
  tracker: string
  record: unknown
  /** Addresses of the page and of the one before it, as the tracker's script saw them. */
  page?: string
  referrer?: string
  /** Milliseconds since 1970, by the page's clock. */
  at: number
}
const newRecords = (): TrackedRecord[] => []
const getTracked = (shop: Shop) => shop.keep(newRecords)

/** A file for each tracker, named like its settings. It does what the page expects of the tracker's own script. */
const standIns = import.meta.glob<string>('../trackers/*.js', { query: '?raw', import: 'default', eager: true })

/** Each stand-in begins with this; `keep` sends a record. Records may arrive in another order, so each has its time. */
const start = `const address = document.currentScript.src.replace(/\\.js.*/, '')
const keep = record => fetch(address, {
  method: 'POST',
  keepalive: true,
  body: JSON.stringify({ record, page: location.href, referrer: document.referrer, at: performance.timeOrigin + performance.now() }),
}).catch(() => {})
`

/** Stand-ins take the place of the trackers' own scripts, so that no company hears of visitors to this shop. */
export function addTrackers(server: FastifyInstance) {
  server.get<{ Params: { name: string } }>('/media/trackers/:name.js', ({ params }, reply) => {
    const script = standIns[`../trackers/${params.name}.js`]
    if (script === undefined) return reply.code(404).send()
    return reply.type('text/javascript').send(`(() => {\n${start}${script}})()`)
  })
  server.get<{ Params: { name: string } }>('/media/trackers/:name.gif', ({ shop, params, query }, reply) => {
    getTracked(shop).push({ tracker: params.name, record: query, at: Date.now() })
    return reply.code(204).send()
  })
  server.post<{ Params: { name: string }; Body: Omit<TrackedRecord, 'tracker'> }>(
    '/media/trackers/:name',
    ({ shop, params, body }, reply) => {
      getTracked(shop).push({ tracker: params.name, ...body })
      return reply.code(204).send()
    },
  )
}

/** For tests: see controls.ts. */
export const trackerControls: Answers = {
  'GET /test/tracked': ({ shop }) => getTracked(shop).toSorted((one, other) => one.at - other.at),
}
