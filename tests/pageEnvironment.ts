import { builtinEnvironments, type Environment } from 'vitest/runtime'

const network = ['fetch', 'Headers', 'Request', 'Response', 'AbortController', 'AbortSignal'] as const

/** A simulated page with the real network functions: its own `fetch` fails in other ways than a browser's. */
export default {
  ...builtinEnvironments['happy-dom'],
  async setup(global, options) {
    const real = Object.fromEntries(network.map(name => [name, global[name]]))
    const page = await builtinEnvironments['happy-dom'].setup(global, options)
    Object.assign(global, real)
    return {
      async teardown(global) {
        // Timers that the last test has left behind may still use the page.
        await new Promise(resolve => setTimeout(resolve, 500))
        await page.teardown(global)
      },
    }
  },
} satisfies Environment
