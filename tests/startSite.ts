import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:net'
import { createInterface } from 'node:readline'

/** Starts a built web server in front of a storefront: that of the tests, or the one in "dist" that customers get. */
export async function startSite(storefrontUrl: string, folder = 'dist/tests', settings: NodeJS.ProcessEnv = {}) {
  const port = await findFreePort()
  const url = `http://127.0.0.1:${port}`
  const site = spawn(process.execPath, [`${folder}/server/main.js`], {
    env: {
      ...process.env,
      HOST: '127.0.0.1',
      PORT: String(port),
      SITE_ORIGIN: url,
      STOREFRONT_URL: storefrontUrl,
      // On a busy machine, too, pages have to come rendered.
      RENDER_TIMEOUT: '15000',
      ...settings,
    },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const lines = createInterface(site.stdout)
  const isOpen = new Promise<void>(resolve => lines.on('line', line => line.includes('is open') && resolve()))
  const end = once(site, 'exit')
  await Promise.race([isOpen, end])
  if (site.exitCode !== null) throw new Error('The built server did not start: "npm run build" makes it')

  return {
    url,
    async close() {
      site.kill()
      await end
    },
  }
}

async function findFreePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as { port: number }
  server.close()
  return port
}
