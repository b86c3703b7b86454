import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import vue from '@vitejs/plugin-vue'
import { build, type Rolldown } from 'vite'
import { renderToString } from 'vue/server-renderer'
import { test as base, type OpenPageOptions } from '../browserTest'
import { draw, type PageName } from './draw'

const types = { js: 'text/javascript', css: 'text/css', woff2: 'font/woff2', html: 'text/html; charset=utf-8' }

/** What the browser needs of the pages beside this file, by address. */
async function buildFiles() {
  const built = (await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    plugins: [vue()],
    resolve: { tsconfigPaths: true },
    build: { write: false, target: 'es2022', rolldownOptions: { input: `${import.meta.dirname}/start.ts` } },
  })) as Rolldown.RolldownOutput
  return new Map(built.output.map(file => [`/${file.fileName}`, file.type === 'chunk' ? file.code : file.source]))
}

/** A test of components on a page that a server draws and the browser then takes over, as the shop's own pages are. */
export const test = base
  .extend('renderedUrl', { scope: 'file' }, async ({ quiet: _ }, { onCleanup }) => {
    const files = await buildFiles()
    const find = (kind: RegExp) => [...files.keys()].find(name => kind.test(name))
    const page = (content: string) => `<!doctype html><html lang="ru"><title>Test</title>
      <meta name="viewport" content="width=device-width">
      <link rel="icon" href="data:,"><link rel="stylesheet" href="${find(/\.css$/)}">
      <div id="app">${content}</div><script type="module" src="${find(/start.*\.js$/)}"></script></html>`
    const server = createServer(async ({ url = '/' }, answer) => {
      const file = files.get(url)
      answer.setHeader('content-type', types[(file ? url.split('.').pop() : 'html') as keyof typeof types])
      answer.end(file ?? page(await renderToString(draw(url))))
    })
    await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
    onCleanup(() => void server.close())
    return `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  })
  .extend(
    'openRendered',
    ({ openPage, renderedUrl }) =>
      (name: PageName, props: object, options: OpenPageOptions = {}) =>
        openPage(`/${name}?props=${encodeURIComponent(JSON.stringify(props))}`, { baseURL: renderedUrl, ...options }),
  )
