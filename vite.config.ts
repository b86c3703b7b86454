import vue from '@vitejs/plugin-vue'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { askAgain } from './tools/askAgain.ts'
import { buildWorkers } from './tools/buildWorkers.ts'
import { compressFiles } from './tools/compressFiles.ts'
import { joinFiles } from './tools/joinFiles.ts'
import { listStyles } from './tools/listStyles.ts'
import { shopServer } from './tools/shopServer.ts'

/** What the build is for: "browser" (the default), "android" or "ios". */
const target = process.env.VITE_TARGET || 'browser'
process.env.VITE_TARGET = target

/**
 * Content blockers refuse files for a word in their name, such as "banner" or "push", and one lost file can break a page.
 * Digits and the letters up to "f" make no such word.
 */
const namelessAssets = { hashCharacters: 'hex', assetFileNames: 'assets/[hash:8][extname]' } as const
const namelessFiles = {
  ...namelessAssets,
  entryFileNames: 'assets/[hash:8].js',
  chunkFileNames: 'assets/[hash:8].js',
}

/** Tells the styles of components apart. It stands at each of their elements, so a page with many is lighter for a short one. */
const componentIdGenerator = (path: string, _source: string, _isBuild?: boolean, hash = (text: string) => text) =>
  Number.parseInt(hash(path), 16).toString(36).slice(-5)

/** Node takes a script without a word on its kind for one of the old kind. */
const nameModules: Plugin = {
  name: 'name-modules',
  generateBundle() {
    this.emitFile({ type: 'asset', fileName: 'package.json', source: '{"type":"module"}' })
  },
}

/**
 * With `--mode checked` pages also tell where the browser drew something else than the server, and there are some that
 * show single components: tests look at both.
 */
export default defineConfig(({ isSsrBuild, mode }) => ({
  plugins: [
    vue({
      features: {
        // Our components have setup functions only; the unit tests' tools need the older way of writing them.
        optionsAPI: mode === 'test',
        prodHydrationMismatchDetails: mode === 'checked',
        componentIdGenerator,
      },
      // Vue's own choice would let pages that the tests draw differ from built ones.
      template: { compilerOptions: { comments: false } },
    }),
    shopServer(),
    isSsrBuild && nameModules,
    target === 'browser' && listStyles(),
    target === 'browser' &&
      mode !== 'checked' && [
        joinFiles(),
        askAgain(),
        buildWorkers(['service-worker', 'firebase-messaging-sw', 'mindbox-sw']),
        compressFiles(),
      ],
  ],
  resolve: { tsconfigPaths: true },
  // `dist` runs wherever it is copied. Only the sample storefront, which draws pictures, needs this folder.
  ssr: isSsrBuild ? { noExternal: true, external: ['@napi-rs/canvas'] } : {},
  // Vue's checks for developers take longer than the rendering itself.
  define: isSsrBuild ? { 'process.env.NODE_ENV': '"production"' } : {},
  // Where the phone build looks for its server by default.
  server: { port: Number(process.env.PORT || 3000) },
  build: {
    // Safari 16.4 and newer. It says nothing of functions: `URL.canParse`, say, came later.
    target: 'es2022',
    // Browsers get the list from tools/askAgain.ts; the phone has all files.
    modulePreload: false,
    chunkImportMap: !isSsrBuild && target === 'browser' && mode !== 'checked',
    outDir: isSsrBuild ? 'dist/server' : target === 'browser' ? 'dist/client' : `dist/${target}`,
    manifest: !isSsrBuild && 'manifest.json',
    copyPublicDir: !isSsrBuild,
    rolldownOptions: {
      input: mode === 'checked' ? ['index.html', 'workbench.html', 'tests/rendered/start.ts'] : undefined,
      // It speaks up whenever the machine is busy.
      checks: { bundlerTimings: false },
      // It would write down where this folder lies, and the server's files would be others in another one.
      experimental: { attachDebugInfo: 'none' },
      // The server draws the same pictures under the same names.
      output: isSsrBuild ? namelessAssets : target === 'browser' ? namelessFiles : {},
    },
  },
  test: {
    reporters: ['default', './tests/closingLines.ts'],
    silent: 'passed-only',
    // A busy machine takes its time; a test that passes waits no longer than it must.
    expect: { poll: { timeout: 30_000 } },
    restoreMocks: true,
    unstubGlobals: true,
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,sample,server,tools}/**/*.test.ts'],
          environment: './tests/pageEnvironment.ts',
          // Who is led to another site stays on this page: it belongs to the next test, too.
          environmentOptions: { happyDOM: { settings: { navigation: { disableMainFrameNavigation: true } } } },
          isolate: false,
          globalSetup: 'tests/provideStorefront.ts',
          setupFiles: 'tests/setup.ts',
          // A file's first test also waits until the app is compiled, which takes long on a busy machine.
          testTimeout: 180_000,
          hookTimeout: 180_000,
          // Node would take its old form, which lacks the default export.
          server: { deps: { inline: ['@panzoom/panzoom'] } },
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/provideSite.ts',
          // Unit tests come first, so that the browser has the machine for itself.
          sequence: { groupOrder: 1 },
          // Each worker has a browser, which keeps about two cores busy.
          maxWorkers: 4,
          // A machine that is busy with something else makes a page late now and then.
          retry: 2,
          // What a test waits for has limits of its own. All of it together takes as long as the machine needs.
          testTimeout: 300_000,
        },
      },
    ],
  },
}))
