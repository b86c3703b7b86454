import { basename, relative } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

/**
 * The build cuts the app so finely that nobody loads what they don't need. But each small file costs a request, and is
 * compressed alone: those that always come together are one. A line names the modules from which such a file begins;
 * what these import comes along, unless a line above has it. All that no line knows is cut as ever.
 */
const joinedFiles: Rolldown.CodeSplittingGroup[] = [
  { name: 'frame', tags: ['$initial'] },
  { name: 'start', test: /\/(app\/UserSessionStarter|core\/optional)\.ts$/ },
  { name: 'waiting', test: /\/ui\/kit\/LoadFailure\.vue/ },
  { name: 'collections', test: /\/data\/createCollection\.ts$/ },
  { name: 'clients', test: /\/data\/(clients\/(client|isAnswerLost)|logFailure)\.ts$/ },
  // The start of everybody who has a session, a cart or a wishlist.
  {
    name: 'session',
    test: /\/data\/modules\/(user|user\.session|wishlist\.actions|basket\.count|push-notifications\.actions)\.ts$/,
  },
  // The page of thanks needs this of the checkout's store alone.
  { name: 'checkoutCache', test: /\/data\/checkout\/checkoutCache\.ts$/ },
  { name: 'checkout', test: /\/data\/(modules\/vl-checkout(\.opening)?|checkout\/withLoader)\.ts$/ },
]

export const joinFiles = (): Plugin => ({
  name: 'join-files',
  apply: 'build',
  config(_, { isSsrBuild }) {
    if (isSsrBuild) return
    return { build: { rolldownOptions: { output: { codeSplitting: { groups: joinedFiles } } } } }
  },
  generateBundle: {
    order: 'post',
    /** The server looks up by its source in which file a part of a page is. */
    handler(_, bundle) {
      const list = bundle['manifest.json']
      if (list?.type !== 'asset') return
      const manifest = JSON.parse(String(list.source))
      for (const file of Object.values(bundle)) {
        if (file.type !== 'chunk' || file.facadeModuleId) continue
        for (const id of file.moduleIds) {
          const isPart = this.getModuleInfo(id)?.dynamicImporters.length
          if (isPart) manifest[relative('', id)] ??= manifest[`_${basename(file.fileName)}`]
        }
      }
      list.source = JSON.stringify(manifest, null, 2)
    },
  },
})
