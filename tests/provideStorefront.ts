import type { TestProject } from 'vitest/node'
import { startStorefront } from '../sample/startStorefront'

/** One storefront serves the whole run; every test opens a shop of its own in it. */
export default async function ({ provide }: TestProject) {
  const storefront = await startStorefront()
  provide('storefrontUrl', storefront.url)
  return storefront.close
}

declare module 'vitest' {
  interface ProvidedContext {
    storefrontUrl: string
  }
}
