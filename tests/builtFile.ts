import { readFileSync } from 'node:fs'
import type { Manifest } from '../server/pageTemplate'

/** The path of the script that a source file was built to: its own name tells nothing. */
export function builtFile(source: string, build: 'client' | 'components' = 'client') {
  const manifest: Manifest = JSON.parse(readFileSync(`dist/tests/${build}/manifest.json`, 'utf8'))
  const chunk = manifest[source]
  if (!chunk) throw new Error(`No script of its own: ${source}`)
  return `/${chunk.file}`
}
