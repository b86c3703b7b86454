import { readFileSync } from 'node:fs'
import type { Manifest } from '../server/pageTemplate'

type Build = 'client' | 'components'
export const readManifest = (build: Build): Manifest =>
  JSON.parse(readFileSync(`dist/tests/${build}/manifest.json`, 'utf8'))

/** The path of the script that a source file was built to: its own name tells nothing. */
export function builtFile(source: string, build: Build = 'client') {
  const chunk = readManifest(build)[source]
  if (!chunk) throw new Error(`No script of its own: ${source}`)
  return `/${chunk.file}`
}
