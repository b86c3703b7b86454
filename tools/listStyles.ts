import { createHash } from 'node:crypto'
import { relative } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

/** The build's stylesheets, cut into those of single components; files and texts in the order in which they count. */
export interface ComponentStyles {
  files: Record<string, Record<string, string>>
  /** By source module: the names of the texts that its component needs. */
  of: Record<string, string[]>
}

/** Made of its path: the same source always gives the same files, whatever the order in which a build reads it. */
const nameOf = (id: string) => `s${createHash('sha256').update(relative('', id)).digest('hex').slice(0, 12)}`

const isStyle = (id: string) => /\.css(\?|$)/.test(id) && !/[?&](inline|url|raw)\b/.test(id)

/**
 * The build joins the styles of many components in one file. A rendered page needs only those of the components on it:
 * `styles.json` has them one by one, as they stand in the joined file.
 */
export const listStyles = (): Plugin => ({
  name: 'list-styles',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  transform(code, id) {
    // A rule of its own tells where they begin in the joined file, and is taken out there.
    if (isStyle(id)) {
      const name = nameOf(id)
      // Layers of one name would become one.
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

      /** The component's own, and those of the scripts that it imports; other components have theirs. */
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

/** As they come into a page: a file's own styles after those of the files that it imports. */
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
