import fastifyStatic from '@fastify/static'
import type { FastifyInstance } from 'fastify'
import type { ServerConfig } from './config'

/** Browsers may keep these for good: their names change with their content. */
const lasting = /^\/assets\/[\da-f]+\.\w+$/

/** Serves the files of the client's build, in the compressed forms that the build made. */
export function addClientFiles(server: FastifyInstance, folder: string, expireHeaders: ServerConfig['expireHeaders']) {
  server.register(async scope => {
    scope.addHook('onSend', async ({ url }, reply) => {
      if (reply.statusCode >= 400) return
      const [path = ''] = url.split('?')
      // The only one that has no ending to tell its type.
      if (path.endsWith('/apple-app-site-association')) reply.type('application/json')
      const [type = ''] = String(reply.getHeader('content-type')).split(';')
      reply.header('cache-control', lasting.test(path) ? 'public, max-age=31536000, immutable' : lifeOf(path, type))
    })
    scope.register(fastifyStatic, {
      root: folder,
      wildcard: false,
      index: false,
      preCompressed: true,
      cacheControl: false,
      // "/.well-known" has what tells phones that links to the shop may open its app.
      serveDotFiles: true,
      dotfiles: 'allow',
      globIgnore: ['index.html', '{importmap,manifest,styles}.json', '**/*.{br,gz}'],
    })
    // Files added after the start: while a release is rolled out, pages of the next one ask this server, too.
    scope.get<{ Params: { '*': string } }>('/assets/*', ({ params }, reply) => reply.sendFile(`assets/${params['*']}`))
  })

  /** A worker's script keeps its name in every release, so browsers have to ask whether it has changed. */
  function lifeOf(path: string, type: string) {
    if (/^\/[^/]+\.js$/.test(path)) return 'no-cache'
    return `public, max-age=${toSeconds(expireHeaders[type] ?? expireHeaders.default)}`
  }
}

const units: Record<string, number> = { s: 1, m: 60, h: 3600, d: 86_400 }
const toSeconds = (life: string) => Number.parseInt(life, 10) * (units[life.at(-1)!] ?? 1)
