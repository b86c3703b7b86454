/*
 * Passes the storefront's paths on from the development server, so that the browser finds app and
 * storefront at one address. Other requests go on to Vite. A sample started here closes with the
 * server, while one named in the environment is left alone.
 */
import { request } from 'node:http'
import type { Plugin } from 'vite'
import type * as Sample from '../sample/startStorefront'

const storefrontPaths = /^\/((mobile-)?(api|es|elastic)|mobile-img|media|logger)\b/

/** Gives the development server a storefront: the sample, or the one that `STOREFRONT_URL` names. */
export const sampleStorefront = (): Plugin => ({
  name: 'sample-storefront',
  apply: (_, { command, mode }) => command === 'serve' && mode !== 'test',
  async configureServer(server) {
    let url = process.env.STOREFRONT_URL
    if (!url) {
      const { startStorefront } = (await server.ssrLoadModule('/sample/startStorefront.ts')) as typeof Sample
      const storefront = await startStorefront({ print: console.log })
      server.httpServer?.once('close', storefront.close)
      url = storefront.url
    }
    // The browser's `host` header names the development server, so it is replaced with the
    // storefront's own.
    const { host } = new URL(url)
    server.middlewares.use('/version', (_, answer) => answer.end('{"version":"development"}'))
    server.middlewares.use((incoming, outgoing, next) => {
      if (!storefrontPaths.test(incoming.url!)) return next()
      const { method, headers } = incoming
      const passedOn = request(url + incoming.url, { method, headers: { ...headers, host } }, answer => {
        outgoing.writeHead(answer.statusCode!, answer.headers)
        answer.pipe(outgoing)
      })
      // If the storefront can't be reached, the error goes to Vite's error handling instead of
      // ending the process.
      passedOn.on('error', next)
      incoming.pipe(passedOn)
    })
  },
})
