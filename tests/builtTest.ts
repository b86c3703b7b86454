import { inject } from 'vitest'
import { test as base } from './browserTest'
import { startSite } from './startSite'

/** A test on the build that customers get: that of the other tests weighs more, and keeps nothing for offline use. */
export const test = base.extend('builtUrl', { scope: 'file' }, async ({ quiet: _ }, { onCleanup }) => {
  const site = await startSite(inject('storefrontUrl'), 'dist')
  onCleanup(site.close)
  return site.url
})
