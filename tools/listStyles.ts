import { createHash } from 'node:crypto'
import { relative } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

/** The build's styles, separately for each component. Files and texts are in the order in which they apply. */
export interface ComponentStyles {
  files: Record<string, Record<string, string>>
  /** For each source module, the names of the texts that its component needs. */
  of: Record<string, string[]>
}

/**
 * The name of a module's styles. It depends only on the path, so each build of the same source gives the same files.
 */
const nameOf = (id: string) => `s${createHash('sha256').update(relative('', id)).digest('hex').slice(0, 12)}`

const isStyle = (id: string) => /\.css(\?|$)/.test(id) && !/[?&](inline|url|raw)\b/.test(id)

/**
 * The build joins the styles of many components into one file, but a rendered page needs only those of its own
 * components. So this writes `styles.json`, which has them separately, in the order of the joined file.
 */
export const listStyles = (): Plugin => ({
  name: 'list-styles',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  transform(code, id) {
    // Puts a marker in front of a module's styles, by which they are found in the joined file. There it is removed
    // again.
    if (isStyle(id)) {
      const name = nameOf(id)
      // Layers with the same name would be merged into one.
      const ownLayers = code.replace(/(@layer [\w-]+)(?=\s*\{)/g, `$1-from-${name}`)
      return `.from-${name}{--from:${name}}${ownLayers}`
    }
  },
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const files: ComponentStyles['files'] = {}
      const names = new Set<string>()
      for (const file of orderStyles(bundle)) {
        const [, ...parts] = String(file.source).split(/\.from-(\w+)\{--from:\w+\}/)
        const texts: Record<string, string> = {}
        for (let part = 0; part < parts.length; part += 2) {
          const name = parts[part]!
          const text = parts[part + 1]!.replaceAll(`-from-${name}`, '').trim()
          if (!text) continue
          texts[name] = text
          names.add(name)
        }
        files[file.fileName] = texts
        file.source = Object.values(texts).join('')
      }

      /**
       * The component's own styles, and those of the scripts that it imports. Imported components have their own
       * entries.
       */
      const find = (id: string, seen = new Set<string>()): string[] => {
        if (seen.has(id)) return []
        seen.add(id)
        const imports = this.getModuleInfo(id)?.importedIds.filter(id => !id.endsWith('.vue')) ?? []
        const name = nameOf(id)
        return [names.has(name) ? name : [], ...imports.map(id => find(id, seen))].flat()
      }
      const of: ComponentStyles['of'] = {}
      for (const id of [...this.getModuleIds()].sort()) {
        if (id.endsWith('.vue') || this.getModuleInfo(id)?.isEntry) of[relative('', id)] = find(id)
      }
      this.emitFile({ type: 'asset', fileName: 'styles.json', source: JSON.stringify({ files, of }) })
    },
  },
})

/** The stylesheets in the order in which a page loads them: those of a file's imports come before its own. */
export function orderStyles(bundle: Rolldown.OutputBundle, scripts = Object.keys(bundle)) {
  const files = new Set<Rolldown.OutputAsset>()
  const seen = new Set<string>()
  function add(name: string) {
    const chunk = bundle[name]
    if (chunk?.type !== 'chunk' || seen.has(name)) return
    seen.add(name)
    chunk.imports.forEach(add)
    for (const style of chunk.viteMetadata?.importedCss ?? []) {
      const file = bundle[style]
      if (file?.type === 'asset') files.add(file)
    }
  }
  scripts.forEach(add)
  return files
}
