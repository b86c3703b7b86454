import { createHash } from 'node:crypto'
import { relative } from 'node:path'
import type { Plugin, Rolldown } from 'vite'
import { orderStyles } from './listStyles.ts'

/** Of a script: stays when its content changes. */
function lastingName({ facadeModuleId, moduleIds }: Pick<Rolldown.RenderedChunk, 'facadeModuleId' | 'moduleIds'>) {
  const sources = (facadeModuleId ? [facadeModuleId] : moduleIds).map(id => relative('', id)).sort()
  // Public files come first, and their paths tell where this folder lies.
  return createHash('sha256').update(sources.at(-1)!).digest('hex').slice(0, 8)
}

/**
 * A file's name changes with its content, and so with the names of other files in it. If scripts named those that come
 * when they are asked for, one changed word would rename nearly all, and customers would load the whole shop anew. So
 * these names stand in a list, a small file that comes with the page. What is lost on the way it asks for again, as often
 * as the storefront's clients do. Firefox never asks again for a script that an import has lost, so without a connection
 * a plain request goes first.
 */
export const listLateFiles = (): Plugin => ({
  name: 'list-late-files',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  configResolved({ plugins }) {
    // Vite renames scripts when their styles change, because others name both.
    delete plugins.find(({ name }) => name === 'vite:css-post')?.augmentChunkHash
  },
  /** Vite's own function, which each of these imports stands in, loads the styles. */
  renderChunk: (code, _chunk, _options, { chunks }) =>
    code.replace(/import\("\.\/(.+?)"\)/g, (_, file) => {
      const name = lastingName(chunks[`assets/${file}`]!)
      return `lateFiles.then((load) => load("${name}", __vitePreload))`
    }),
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const scripts = Object.values(bundle).filter(file => file.type === 'chunk')
      if (scripts.some(({ code }) => code.includes('__vite__mapDeps')))
        this.error('A script names files that come later: tools/listLateFiles.ts has overlooked them')

      const files = [...new Set(scripts.flatMap(({ dynamicImports }) => dynamicImports))].sort().map(name => {
        const styles = [...orderStyles(bundle, [name])].map(({ fileName }) => fileName)
        return [lastingName(bundle[name] as Rolldown.OutputChunk), [`/${name}`, styles]]
      })
      const source = `const files=${JSON.stringify(Object.fromEntries(files))}
foundLateFiles(async(name,load)=>{
const [file,styles]=files[name]
for(let losses=0;;)try{if(!navigator.onLine)await fetch(file);return await load(()=>import(file),styles)}
catch(loss){if(++losses>2)throw loss;await new Promise(end=>setTimeout(end,500))}
})`
      const file = this.getFileName(this.emitFile({ type: 'asset', name: 'late-files.js', source }))

      const edit = (name: string, change: (text: string) => string) => {
        const asset = bundle[name] as Rolldown.OutputAsset
        asset.source = change(String(asset.source))
      }
      edit('index.html', page =>
        page.replace('<script type="module"', `<script type="module" crossorigin src="/${file}"></script>\n    $&`),
      )
      edit('manifest.json', list => JSON.stringify({ ...JSON.parse(list), 'late-files': { file } }, null, 2))
    },
  },
})
