import type { TestProject } from 'vitest/node'
import { startStorefront } from '../sample/startStorefront'

/** Starts one storefront for the whole run. Each test opens its own shop in it. */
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
