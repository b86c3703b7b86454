import { build, type InlineConfig } from 'vite'
import type { TestProject } from 'vitest/node'
import { startStorefront } from '../sample/startStorefront'
import { findChromium } from './findChromium'
import { startSite } from './startSite'
import { startWorkbench } from './startWorkbench'

/** As the shop is built for customers, but pages also tell where the browser drew something else than the server. */
const buildChecked = (config: InlineConfig['build']) =>
  build({
    logLevel: 'error',
    build: { emptyOutDir: true, ...config },
    define: { __VUE_PROD_HYDRATION_MISMATCH_DETAILS__: 'true' },
  })

/** The shop as customers find it, and the pages that show single components, built from the files as they are now. */
export default async function ({ provide }: TestProject) {
  provide('chromiumPath', findChromium())
  await Promise.all([
    buildChecked({ outDir: 'dist/tests/client' }),
    buildChecked({ outDir: 'dist/tests/server', ssr: 'server/main.ts' }),
    buildChecked({
      outDir: 'dist/tests/components',
      rolldownOptions: { input: ['workbench.html', 'tests/rendered/start.ts'] },
    }),
  ])
  const storefront = await startStorefront()
  const site = await startSite(storefront.url)
  const workbench = await startWorkbench(storefront.url)
  provide('storefrontUrl', storefront.url)
  provide('siteUrl', site.url)
  provide('workbenchUrl', workbench.url)
  return async () => {
    await Promise.all([site.close(), workbench.close()])
    await storefront.close()
  }
}

declare module 'vitest' {
  interface ProvidedContext {
    chromiumPath: string
    siteUrl: string
    workbenchUrl: string
  }
}
