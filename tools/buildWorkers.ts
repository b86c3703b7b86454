import { createHash } from 'node:crypto'
import { build, type Plugin, type Rolldown } from 'vite'

/** Files that only the phone app loads. The offline copy in a browser doesn't need them. */
const phoneFile = /\/src\/(native\/(?!saveFile)|content\/guide\/|.+\/phone\/)|\/sendFromShell\.ts$/

/** The scripts and styles that a browser may ask for. */
function collectFiles(bundle: Rolldown.OutputBundle) {
  const files = new Set<string>()
  function add(name: string) {
    const file = bundle[name]
    if (file?.type !== 'chunk' || files.has(name)) return
    files.add(name)
    for (const style of file.viteMetadata?.importedCss ?? []) files.add(style)
    for (const other of file.imports) add(other)
    for (const other of file.dynamicImports) if (!isForPhones(other)) add(other)
  }
  const isForPhones = (name: string) => {
    const file = bundle[name]
    return file?.type === 'chunk' && phoneFile.test(file.facadeModuleId ?? '')
  }
  for (const [name, file] of Object.entries(bundle)) {
    if (file.type === 'chunk' && file.isEntry) add(name)
  }
  return files
}

/**
 * Builds each worker of src/workers into one file at the root of the site. Each knows the list of files for offline
 * use.
 */
export const buildWorkers = (names: string[]): Plugin => ({
  name: 'build-workers',
  apply: 'build',
  async writeBundle({ dir }, bundle) {
    if (this.environment.name !== 'client') return
    const files = [...collectFiles(bundle)].sort()
    // The files' names change with their content, so this version does, too.
    const version = createHash('sha256').update(files.join()).digest('hex').slice(0, 16)
    for (const name of names) {
      await build({
        configFile: false,
        logLevel: 'warn',
        publicDir: false,
        resolve: { tsconfigPaths: true },
        define: { __FILES__: JSON.stringify(files.map(file => `/${file}`)), __BUILD__: JSON.stringify(version) },
        build: {
          target: 'es2022',
          outDir: dir,
          emptyOutDir: false,
          rolldownOptions: { input: `src/workers/${name}.ts`, output: { format: 'iife', entryFileNames: '[name].js' } },
        },
      })
    }
  },
})
