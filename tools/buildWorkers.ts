import { createHash } from 'node:crypto'
import { build, type Plugin } from 'vite'

/** Builds each worker of src/workers to one file at the site's root, with the list of files to keep for offline use. */
export const buildWorkers = (names: string[]): Plugin => ({
  name: 'build-workers',
  apply: 'build',
  async writeBundle({ dir }, bundle) {
    if (this.environment.name !== 'client') return
    const files = Object.keys(bundle)
      .filter(name => /\.(js|css)$/.test(name))
      .sort()
    // Their names change with their content.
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
