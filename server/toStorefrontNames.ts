import { buildConfig, type StorefrontNames } from '@/core/config'
import { safeJsonParse } from '@/core/safeJsonParse'

/** The given names, and the usual ones for the rest. Undefined for a wrong setting. */
export function toStorefrontNames(setting: string): StorefrontNames | undefined {
  const names = safeJsonParse<object>(setting)
  if (typeof names !== 'object' || !names || Array.isArray(names)) return
  const isKnown = Object.entries(names).every(
    ([key, name]) => Object.hasOwn(buildConfig.storefrontNames, key) && name && typeof name === 'string',
  )
  return isKnown ? { ...buildConfig.storefrontNames, ...names } : undefined
}
