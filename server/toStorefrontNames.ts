import { buildConfig, type StorefrontNames } from '@/core/config'
import { safeJsonParse } from '@/core/safeJsonParse'

/** The names that are given, and the usual ones for the rest; nothing for what can't be meant. */
export function toStorefrontNames(setting: string): StorefrontNames | undefined {
  const names = safeJsonParse<object>(setting)
  if (typeof names !== 'object' || !names || Array.isArray(names)) return
  const isKnown = Object.entries(names).every(
    ([key, name]) => Object.hasOwn(buildConfig.storefrontNames, key) && name && typeof name === 'string',
  )
  return isKnown ? { ...buildConfig.storefrontNames, ...names } : undefined
}
