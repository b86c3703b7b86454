import { mkdir, readFile, writeFile } from 'node:fs/promises'
import type { AddressInfo } from 'node:net'
import { join, relative } from 'node:path'
import type { Plugin, ViteDevServer } from 'vite'
import type * as Sample from '../sample/startStorefront'
import type * as Config from '../server/config'
import type * as Server from '../server/createServer'

/**
 * Runs the shop's own server inside the development server, so that pages are rendered, redirected and refused as for
 * customers. Vite serves the app's files instead of a build. Changes of the server's code apply from the next request
 * on. The storefront is the sample, or the one in `STOREFRONT_URL`.
 */
export const shopServer = (): Plugin => ({
  name: 'shop-server',
  apply: (_, { command, mode }) => command === 'serve' && mode !== 'test',
  async configureServer(vite) {
    const load = <T>(file: string) => vite.ssrLoadModule(file) as Promise<T>
    const { startStorefront } = await load<typeof Sample>('/sample/startStorefront.ts')
    const storefront = process.env.STOREFRONT_URL ? undefined : await startStorefront({ print: console.log })
    vite.httpServer?.once('close', () => storefront?.close())
    // The sample has its customers and carts in memory, so a change of its code restarts everything.
    vite.watcher.on('all', (_, file) => relative('', file).startsWith('sample/') && vite.restart())

    async function makeShop(createServer: typeof Server.createServer) {
      const { readServerConfig } = await load<typeof Config>('/server/config.ts')
      const { port } = vite.httpServer!.address() as AddressInfo
      // The first page has to wait until its code is compiled.
      const config = readServerConfig({ RENDER_TIMEOUT: '30000', ...process.env, PORT: String(port), PROCESSES: '1' })
      const clientFolder = await makeClientFolder(vite)
      const shop = createServer({
        ...config,
        storefrontUrl: config.storefrontUrl ?? storefront!.url,
        clientFolder,
        writeLog,
      })
      shop.addHook('onSend', async (_request, reply, page) => {
        if (typeof page !== 'string' || !page.includes('<div id="app">')) return page
        reply.removeHeader('content-length')
        const styles = await collectStyles(vite)
        return page.replace('</head>', end => styles + end)
      })
      await shop.ready()
      return shop
    }

    let shop: ReturnType<typeof makeShop>
    let madeBy: unknown
    async function getShop() {
      const { createServer } = await load<typeof Server>('/server/createServer.ts')
      // After a change of the server's code, this is another function, and the server is made again.
      if (madeBy !== createServer) shop = makeShop(createServer)
      madeBy = createServer
      return shop
    }

    // Comes after Vite's own files, but before its empty page.
    return () =>
      vite.middlewares.use(async (request, response, next) => {
        // No page of the phone app is rendered. Those of the sample's bank are none of its pages.
        const isPage = request.headers.accept?.includes('text/html') && !/^\/(api|media)\//.test(request.originalUrl!)
        const isPhoneApp = isPage && process.env.VITE_TARGET !== 'browser'
        if (isPhoneApp || request.url === '/workbench.html') return next()
        request.url = request.originalUrl
        // Not compressed, since styles are added to the page's text.
        delete request.headers['accept-encoding']
        try {
          const { routing } = await getShop()
          routing(request, response)
        } catch (error) {
          next(error)
        }
      })
  },
})

/** The files of a build that the server reads: the page, and lists that are empty because Vite serves the files. */
async function makeClientFolder(vite: ViteDevServer) {
  const folder = join(vite.config.cacheDir, 'client')
  await mkdir(folder, { recursive: true })
  await writeFile(join(folder, 'index.html'), await vite.transformIndexHtml('/', await readFile('index.html', 'utf8')))
  await writeFile(join(folder, 'manifest.json'), '{}')
  await writeFile(join(folder, 'styles.json'), '{"files":{},"of":{}}')
  return folder
}

/** The styles of all components drawn so far. Vite's scripts find them in the page and update them. */
async function collectStyles({ environments, ssrLoadModule }: ViteDevServer) {
  const ids = [...environments.ssr.moduleGraph.idToModuleMap.keys()].filter(
    id => id.endsWith('.css') && !id.includes('?inline'),
  )
  const styles = await Promise.all(
    ids.map(async id => {
      const { default: css } = await ssrLoadModule(id.includes('?') ? id.replace('?', '?inline&') : `${id}?inline`)
      return `<style data-vite-dev-id="${id}">${css}</style>`
    }),
  )
  return styles.join('')
}

/** Prints the server's log records as readable lines. */
function writeLog(line: string) {
  const { level, msg, path = '', err, record } = JSON.parse(line)
  const about = record && JSON.stringify([record.tags, record.body]).slice(0, 200)
  const text = [msg, path, err?.stack ?? record?.message, about].filter(Boolean).join(' ')
  if (level >= 40) console.error(text)
  else console.log(text)
}
