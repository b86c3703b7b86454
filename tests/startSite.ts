import { once } from 'node:events'
import { createServer } from 'node:net'
import { resolve } from 'node:path'
import { createInterface } from 'node:readline'
import { Worker } from 'node:worker_threads'

/** Starts the built web server, which calls this storefront. */
export async function startSite(storefrontUrl: string, settings: NodeJS.ProcessEnv = {}, folder = 'dist') {
  const port = await findFreePort()
  const url = `http://127.0.0.1:${port}`
  // In a thread, which ends with its test run, even if that is interrupted.
  const site = new Worker(resolve(folder, 'server/main.js'), {
    env: {
      ...process.env,
      HOST: '127.0.0.1',
      PORT: String(port),
      SITE_ORIGIN: url,
      STOREFRONT_URL: storefrontUrl,
      PROCESSES: '1',
      // Also on a busy machine, the server has to send complete pages.
      RENDER_TIMEOUT: '15000',
      ...settings,
    },
    execArgv: [],
    stdout: true,
  })
  const log: string[] = []
  const isOpen = new Promise<void>(resolve =>
    createInterface(site.stdout).on('line', line => {
      log.push(line)
      if (line.includes('is open')) resolve()
    }),
  )
  await Promise.race([isOpen, once(site, 'exit')]).catch(cause => {
    throw new Error('The built server did not start: "npm run build" makes it', { cause })
  })
  return {
    url,
    /** The lines that the server has logged so far. */
    log,
    async close() {
      await site.terminate()
    },
  }
}

export async function findFreePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as { port: number }
  server.close()
  return port
}
