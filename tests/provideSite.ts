import type { TestProject } from 'vitest/node'
import { startStorefront } from '../sample/startStorefront'
import { findChromium } from './findChromium'
import { startSite } from './startSite'

/** The built shop as customers find it, in front of a sample storefront. */
export default async function ({ provide }: TestProject) {
  provide('chromiumPath', findChromium())
  const storefront = await startStorefront()
  const site = await startSite(storefront.url)
  provide('storefrontUrl', storefront.url)
  provide('siteUrl', site.url)
  return async () => {
    await site.close()
    await storefront.close()
  }
}

declare module 'vitest' {
  interface ProvidedContext {
    chromiumPath: string
    siteUrl: string
  }
}
