import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname } from 'node:path'
import { renderToString } from 'vue/server-renderer'
import { createPageTemplate, type Manifest } from '../../server/createPageTemplate'
import { test as base, type OpenPageOptions } from '../browserTest'
import { draw, type PageName } from './draw'

const folder = 'dist/tests/client'
const script = 'tests/rendered/start.ts'
const types: Record<string, string> = { '.js': 'text/javascript', '.css': 'text/css', '.woff2': 'font/woff2' }

/** A test of components on a page that a server draws and the browser takes over, like the shop's own pages. */
export const test = base
  .extend('renderedUrl', { scope: 'file' }, async ({ quiet: _ }, { onCleanup }) => {
    const readBuilt = (name: string) => readFileSync(`${folder}/${name}`, 'utf8')
    const manifest: Manifest = JSON.parse(readBuilt('manifest.json'))
    const html = `<!doctype html><html lang="ru"><head><title>Test</title>
      <meta name="viewport" content="width=device-width"><link rel="icon" href="data:,">
      <script type="module" src="/${manifest[script].file}"></script></head><body><div id="app"></div></body></html>`
    const template = createPageTemplate(html, manifest, [], JSON.parse(readBuilt('styles.json')))
    const server = createServer(async ({ url = '/' }, answer) => {
      const type = types[extname(url)]
      answer.setHeader('content-type', type ?? 'text/html; charset=utf-8')
      if (type) return answer.end(readFileSync(folder + url))
      const drawn = { modules: new Set([script]) }
      const markup = await renderToString(draw(url), drawn)
      const page = template({ html: markup, head: '', state: '{}', modules: [...drawn.modules], lateModules: [] }, '')
      // All these pages share one script, so the browser would warn of styles that were loaded early and not used.
      return answer.end(page.replace(/<link rel="preload"[^>]*>/g, ''))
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
