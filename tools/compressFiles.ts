import { readdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import type { Plugin } from 'vite'

/**
 * Puts a compressed copy beside each text file of the build, so that the server doesn't have to compress it for each
 * customer.
 */
export const compressFiles = (): Plugin => ({
  name: 'compress-files',
  apply: 'build',
  async closeBundle() {
    const { outDir, ssr } = this.environment.config.build
    if (ssr) return
    const names = await readdir(outDir, { recursive: true })
    await Promise.all(
      names
        .filter(name => /\.(css|js|json|svg|txt|webmanifest|xml)$/.test(name))
        .map(async name => {
          const path = join(outDir, name)
          const content = await readFile(path)
          await writeFile(`${path}.br`, await promisify(brotliCompress)(content))
          await writeFile(`${path}.gz`, await promisify(gzip)(content, { level: 9 }))
        }),
    )
  },
})
