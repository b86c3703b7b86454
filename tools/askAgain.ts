import type { Plugin } from 'vite'

const loader = 'export const __vitePreload = '

/**
 * Scripts that load later may get lost on the way: they are then asked for again, as often as the clients of the
 * storefront repeat a call. This changes the function of Vite that loads them all. Firefox never asks again for a
 * script that an `import()` has lost. So while the browser is offline, a plain request is tried first.
 */
export const askAgain = (): Plugin => ({
  name: 'ask-again',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!code.includes(loader)) this.error('Vite loads late scripts in another way: tools/askAgain.ts')
      return code.replace(
        loader,
        `export const __vitePreload = async (load, ...styles) => {
          for (let losses = 0; ; ) {
            try {
              if (!navigator.onLine) await fetch(import.meta.resolve(/import\\(.(.+?).\\)/.exec(load)[1]))
              return await loadOnce(load, ...styles)
            } catch (loss) {
              if (++losses > 2) throw loss
              await new Promise(end => setTimeout(end, 500))
            }
          }
        }
        const loadOnce = `,
      )
    },
  },
})
