import { readFileSync } from 'node:fs'
import type { Manifest } from '../server/createPageTemplate'

export const readManifest = (build = 'dist'): Manifest =>
  JSON.parse(readFileSync(`${build}/client/manifest.json`, 'utf8'))

/** The path of the script that a source file was built to: its own name tells nothing. */
export function builtFile(source: string, build?: string) {
  const chunk = readManifest(build)[source]
  if (!chunk) throw new Error(`No script of its own: ${source}`)
  return `/${chunk.file}`
}
