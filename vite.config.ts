import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

/** What the build is for: "browser" (the default), "android" or "ios". */
const target = process.env.VITE_TARGET || 'browser'
process.env.VITE_TARGET = target

export default defineConfig(({ isSsrBuild }) => ({
  plugins: [vue()],
  resolve: { tsconfigPaths: true },
  build: {
    target: 'es2022',
    outDir: isSsrBuild ? 'dist/server' : target === 'browser' ? 'dist/client' : `dist/${target}`,
    manifest: !isSsrBuild && 'manifest.json',
  },
  test: {
    restoreMocks: true,
    unstubGlobals: true,
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,sample,server}/**/*.test.ts'],
          environment: 'happy-dom',
          isolate: false,
          setupFiles: 'tests/setup.ts',
        },
      },
      { extends: true, test: { name: 'browser', include: ['tests/**/*.test.ts'], testTimeout: 20_000 } },
    ],
  },
}))
