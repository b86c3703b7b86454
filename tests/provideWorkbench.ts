import { build, preview } from 'vite'
import type { TestProject } from 'vitest/node'
import { startStorefront } from '../sample/startStorefront'

/** Builds the workbench as the shop itself is built, and opens it in front of a sample storefront. */
export default async function ({ provide }: TestProject) {
  const outDir = 'dist/workbench'
  await build({ logLevel: 'warn', build: { outDir, rolldownOptions: { input: 'workbench.html' } } })
  const storefront = await startStorefront()
  const server = await preview({
    logLevel: 'warn',
    build: { outDir },
    preview: { port: 0, proxy: { '^/((mobile-)?(api|es|elastic)|mobile-img|media|logger)/': storefront.url } },
  })
  const { port } = server.httpServer.address() as { port: number }
  provide('workbenchUrl', `http://127.0.0.1:${port}`)
  return async () => {
    await server.close()
    await storefront.close()
  }
}

declare module 'vitest' {
  interface ProvidedContext {
    workbenchUrl: string
  }
}
