import { cp } from 'node:fs/promises'
import type { TestProject } from 'vitest/node'
import { startStorefront } from '../sample/startStorefront'
import { findChromium } from './findChromium'
import { run } from './run'
import { startSite } from './startSite'
import { startWorkbench } from './startWorkbench'

/** Builds the shop from the present files, as customers get it, and the pages that show single components. */
export default async function (project: TestProject) {
  project.provide('chromiumPath', findChromium())
  async function open() {
    await buildSite()
    const storefront = await startStorefront()
    const site = await startSite(storefront.url)
    const workbench = await startWorkbench(storefront.url)
    project.provide('storefrontUrl', storefront.url)
    project.provide('siteUrl', site.url)
    project.provide('workbenchUrl', workbench.url)
    return async () => {
      await Promise.all([site.close(), workbench.close()])
      await storefront.close()
    }
  }
  let close = await open()
  // In watch mode, builds again before each run.
  project.onTestsRerun(async () => {
    await close()
    close = await open()
  })
  return () => close()
}

/**
 * "dist" is what customers get. The build in "dist/tests" also reports where the browser has drawn something else than
 * the server.
 */
async function buildSite() {
  await Promise.all([run('npm run build'), run('npx vite build --mode checked --outDir dist/tests/client')])
  await cp('dist/server', 'dist/tests/server', { recursive: true })
}

declare module 'vitest' {
  interface ProvidedContext {
    chromiumPath: string
    siteUrl: string
    workbenchUrl: string
  }
}
