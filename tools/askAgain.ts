import type { Plugin } from 'vite'

const loader = 'export const __vitePreload = '

/**
 * Scripts and styles that load later may get lost on the way: they are then asked for again, as often as the clients of
 * the storefront repeat a call. This changes the function of Vite that loads them all, and has it told which scripts an
 * `import()` needs. Most browsers remember for good that an `import()` has failed, so those are first loaded by
 * `keepFile`, which every page has (`server/createPageTemplate.ts`).
 */
export const askAgain = (): Plugin => ({
  name: 'ask-again',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  config: () => ({
    // Of a script that imports no others, Vite gives no list.
    build: { modulePreload: { polyfill: false, resolveDependencies: (file, all) => (all.length ? all : [file]) } },
  }),
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!code.includes(loader)) this.error('Vite loads late scripts in another way: tools/askAgain.ts')
      return code.replace(
        loader,
        `export const __vitePreload = async (load, files = [], importer) => {
          const isScript = file => file.endsWith('.js')
          const styles = files.filter(file => !isScript(file))
          for (let losses = 0; ; ) {
            try {
              const scripts = Promise.all(files.filter(isScript).map(file => keepFile(import.meta.resolve('/' + file))))
              const [module] = await Promise.all([loadOnce(() => scripts.then(load), styles, importer), scripts])
              return module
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
