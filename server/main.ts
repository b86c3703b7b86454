import cluster from 'node:cluster'
import { fileURLToPath } from 'node:url'
import { readServerConfig, type ServerConfig } from './config'
import { WrongSetting } from './readSetting'
import { startProcesses } from './startProcesses'
import { checkStorefront } from './storefrontFacts'

async function open() {
  const config = readServerConfig()
  const { port, processes, siteOrigin } = config
  // Only the first process starts the sample, for all: with one in each, a cart would be gone at the next call.
  const sample = config.storefrontUrl || cluster.isWorker ? undefined : await startSample()
  const storefrontUrl = config.storefrontUrl ?? sample?.url ?? process.env.SAMPLE_URL!

  const isShared = processes > 1 && cluster.isPrimary
  const shop = await (isShared ? startProcesses(processes, { SAMPLE_URL: sample?.url }) : serve(config, storefrontUrl))
  if (cluster.isPrimary) {
    console.log(`The shop is open on http://localhost:${port}${sample ? ' with a made-up assortment' : ''}`)
    if (!sample && !process.env.SITE_ORIGIN && siteOrigin === `http://localhost:${port}`)
      console.log(`SITE_ORIGIN is not set: search engines and letters are told that the shop is ${siteOrigin}`)
    if (!sample) void checkStorefront(storefrontUrl, config.storefrontNames, console.error)
  }

  let isStopping = false
  async function stop() {
    if (isStopping) return
    isStopping = true
    // Answers on their way still go out, for ten seconds at most.
    setTimeout(() => process.exit(1), 10_000).unref()
    await shop.close()
    await sample?.close()
    process.exit()
  }
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, stop)
}

/** The sample needs packages of the folder where this build was made: a server with `dist` alone can't start it. */
async function startSample() {
  const { startStorefront } = await import('../sample/startStorefront').catch(error => {
    if (!/MODULE_NOT_FOUND$/.test(error.code)) throw error
    throw new WrongSetting('STOREFRONT_URL', '', 'an address such as "https://api.shop.example"')
  })
  return startStorefront({ print: console.log })
}

async function serve(config: ServerConfig, storefrontUrl: string) {
  const { host, port } = config
  const { createServer } = await import('./createServer')
  // The built server lies beside the client's build.
  const clientFolder = fileURLToPath(new URL('../client', import.meta.url))
  const server = createServer({ ...config, clientFolder, storefrontUrl })
  await server.listen({ host, port }).catch(({ code }) => {
    if (/^(EADDRINUSE|EACCES)$/.test(code)) throw new WrongSetting('PORT', port, 'a port that is free')
    throw new WrongSetting('HOST', host, `an address of this machine (${code})`)
  })
  // If the log can't be written, records are lost, but the shop goes on.
  process.stdout.on('error', () => {})
  // A page's forgotten promise must not end the shop for everybody.
  process.on('unhandledRejection', error => server.log.error(error, 'A failure that nobody waited for'))
  // Such an error may have left things half done: this process ends, after the answers that are on their way.
  process.on('uncaughtException', error => {
    server.log.fatal(error, 'A failure that nobody foresaw ends this process')
    process.exitCode = 1
    process.emit('SIGTERM')
  })
  return server
}

open().catch(error => {
  console.error(error instanceof WrongSetting ? error.message : error)
  process.exit(1)
})
