// @vitest-environment node
import { build, type Rolldown } from 'vite'
import { expect, test } from 'vitest'
import { listStyles } from './listStyles'

test('the same source gives the same files, whichever of them the build reads first', async () => {
  const source: Record<string, string> = {
    '/start.js': 'import "/red.css"; import "/blue.css"',
    '/red.css': 'p{color:red}',
    '/blue.css': 'a{color:blue}',
  }
  // Builds with the stylesheet `first` read before the other, whatever the order of the imports.
  async function buildFrom(first: string) {
    const { output } = (await build({
      configFile: false,
      logLevel: 'silent',
      build: { write: false, rolldownOptions: { input: '/start.js' } },
      plugins: [
        {
          name: 'source',
          enforce: 'pre',
          resolveId: id => (id in source ? id : undefined),
          async load(id) {
            // The other stylesheet waits here until `first` has loaded. `first` itself must not
            // wait, as it would wait for itself.
            if (id.endsWith('.css') && id !== first) await this.load({ id: first })
            return source[id]
          },
        },
        listStyles(),
      ],
    })) as Rolldown.RolldownOutput
    return output.map(file => [file.fileName, file.type === 'asset' ? file.source : file.code])
  }
  const files = await buildFrom('/red.css')
  // Red stays before blue, as `start.js` imports them, and no markers are left. The minifier
  // shortens `blue` to `#00f`.
  expect(files).toContainEqual([expect.stringMatching(/\.css$/), 'p{color:red}a{color:#00f}'])
  // Compares names as well as contents, in the same order.
  expect(await buildFrom('/blue.css')).toEqual(files)
})
