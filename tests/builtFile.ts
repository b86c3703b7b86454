import { readFileSync } from 'node:fs'
import type { Manifest } from '../server/createPageTemplate'

export const readManifest = (build = 'dist'): Manifest =>
  JSON.parse(readFileSync(`${build}/client/manifest.json`, 'utf8'))

/** The path of the script that was built from a source file. Its name alone doesn't show the source. */
export function builtFile(source: string, build?: string) {
  const chunk = readManifest(build)[source]
  if (!chunk) throw new Error(`No script of its own: ${source}`)
  return `/${chunk.file}`
}
