// @vitest-environment node
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, type Rolldown } from 'vite'
import { expect, onTestFinished, test } from 'vitest'
import { listLateFiles } from './listLateFiles'

const source = {
  'index.html': '<script type="module" src="/start.js"></script>',
  'start.js': 'import "/start.css"; export const name = "shop"; onclick = () => import("./late.js")',
  'start.css': 'a{color:red}',
  'late.js': 'import { name } from "./start.js"; import "/late.css"; console.log("late", name)',
  'late.css': 'p{color:red}',
}

// Each case has the file to change, its new text, and a pattern that only the changed output
// matches.
test.for([
  ['late.js', source['late.js'].replace('late"', 'later"'), /later/],
  ['late.css', 'p{color:tan}', /tan/],
  ['start.css', 'a{color:tan}', /tan/],
] as const)('a change in %s renames no other file than the list of late files', async ([name, text, changed]) => {
  const root = await mkdtemp(join(tmpdir(), 'late-files-'))
  onTestFinished(() => rm(root, { recursive: true }))
  // Writes only the files it is given into the same folder, so the second build finds the others
  // as the first left them. The result stays in memory, as a map from file name to content.
  async function buildWith(files: Record<string, string>) {
    for (const [name, text] of Object.entries(files)) await writeFile(join(root, name), text)
    const { output } = (await build({
      root,
      configFile: false,
      logLevel: 'silent',
      build: { write: false, modulePreload: false, manifest: 'manifest.json' },
      plugins: [listLateFiles()],
    })) as Rolldown.RolldownOutput
    // Leaves out `index.html` and the manifest, which name the list and so change with it.
    const assets = output.filter(({ fileName }) => fileName.startsWith('assets/'))
    return new Map(assets.map(file => [file.fileName, file.type === 'asset' ? String(file.source) : file.code]))
  }
  const before = await buildWith(source)
  const after = await buildWith({ [name]: text })
  const isList = (text: string) => text.includes('foundLateFiles')
  // A file counts as changed if its name is new, or if its content differs under the old name.
  const others = [...after].filter(([name, text]) => before.get(name) !== text && !isList(text))
  // Exactly one file may be left, and under a new name: new content under an old name would fail
  // here, since browsers may have kept the old file.
  expect(others).toEqual([[expect.toSatisfy(name => !before.has(name)), expect.stringMatching(changed)]])
  expect([...after.values()].filter(isList)).toHaveLength(1)
})
