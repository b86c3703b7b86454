import { fileURLToPath } from 'node:url'
import { readServerConfig } from './config'
import { WrongSetting } from './readSetting'

// Vue reads this when it is loaded: its checks for developers take longer than the rendering itself.
process.env.NODE_ENV = 'production'

async function open() {
  const config = readServerConfig()
  const { host, port } = config
  const { createServer } = await import('./createServer')
  // The built server lies beside the client's build.
  const clientFolder = fileURLToPath(new URL('../client', import.meta.url))
  const storefront = config.storefrontUrl
    ? undefined
    : await import('../sample/startStorefront').then(({ startStorefront }) => startStorefront({ print: console.log }))

  const server = createServer({ ...config, clientFolder, storefrontUrl: config.storefrontUrl ?? storefront!.url })
  // A page's forgotten promise must not end the shop for everybody.
  process.on('unhandledRejection', error => server.log.error(error, 'A failure that nobody waited for'))

  await server.listen({ host, port }).catch(({ code }) => {
    if (/^(EADDRINUSE|EACCES)$/.test(code)) throw new WrongSetting('PORT', port, 'a port that is free')
    throw new WrongSetting('HOST', host, `an address of this machine (${code})`)
  })
  console.log(`The shop is open on http://localhost:${port}${storefront ? ' with a made-up assortment' : ''}`)

  async function stop() {
    // Customers get the answers that they wait for, and no more than ten seconds.
    setTimeout(() => process.exit(1), 10_000).unref()
    await server.close()
    await storefront?.close()
    process.exit()
  }
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, stop)
}

open().catch(error => {
  console.error(error instanceof WrongSetting ? error.message : error)
  process.exit(1)
})
