/*
 * Serves the built workbench and forwards its API and media requests to the storefront, so the
 * browser deals with one origin.
 */
import { preview } from 'vite'

/** Serves the built workbench, which calls this storefront. */
export async function startWorkbench(storefrontUrl: string) {
  const server = await preview({
    logLevel: 'warn',
    build: { outDir: 'dist/tests/client' },
    preview: { port: 0, proxy: { '^/((mobile-)?(api|es|elastic)|mobile-img|media|logger)/': storefrontUrl } },
  })
  // Port 0 means any free one, known only now.
  const { port } = server.httpServer.address() as { port: number }
  return { url: `http://127.0.0.1:${port}`, close: () => server.close() }
}
