import { fileURLToPath } from 'node:url'
import { readServerConfig } from './config'

// Vue reads this when it is loaded: its checks for developers take longer than the rendering itself.
process.env.NODE_ENV = 'production'
const { createServer } = await import('./createServer')

const config = readServerConfig()
// The built server lies beside the client's build.
const clientFolder = fileURLToPath(new URL('../client', import.meta.url))
const storefront = config.storefrontUrl
  ? undefined
  : await import('../sample/startStorefront').then(({ startStorefront }) => startStorefront({ print: console.log }))

const server = createServer({ ...config, clientFolder, storefrontUrl: config.storefrontUrl ?? storefront!.url })
// A page's forgotten promise must not end the shop for everybody.
process.on('unhandledRejection', error => server.log.error(error, 'A failure that nobody waited for'))

await server.listen({ host: config.host, port: config.port })
console.log(`The shop is open on http://localhost:${config.port}${storefront ? ' with a made-up assortment' : ''}`)

async function stop() {
  // Customers get the pages that they wait for, and no more than ten seconds.
  setTimeout(() => process.exit(1), 10_000).unref()
  await server.close()
  await storefront?.close()
  process.exit()
}
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, stop)
