import type { Modules } from '@/data/store'
import { module as claims } from '@/modules/claims'
import { module as notification } from '@/modules/notification'
import { module as pushNotifications } from '@/modules/push-notifications'
import { module as wishlist } from '@/modules/wishlist'
import { getStore } from './application'
import type { BuildConfig } from './config'

/**
 * Feature modules load with the pages that need them; each file gives its module under the name `module`. Those that
 * every page needs come with the start.
 */
export const lazyModuleLoaders = {
  claims: async () => ({ module: claims }),
  bonuses: () => import('@/modules/bonuses'),
  'vl-checkout': () => import('@/modules/vl-checkout'),
  wishlist: async () => ({ module: wishlist }),
  notification: async () => ({ module: notification }),
  'push-notifications': async () => ({ module: pushNotifications }),
  returns: () => import('@/modules/returns'),
  actions: () => import('@/modules/actions'),
  reviews: () => import('@/modules/reviews'),
  delivery: () => import('@/modules/delivery'),
}
type LazyModuleKey = keyof typeof lazyModuleLoaders

const defaultLazyModules: LazyModuleKey[] = ['wishlist', 'claims', 'notification', 'push-notifications']

const registerAll = async (keys: string[]) => void (await Promise.all(keys.map(registerLazyModule)))

export async function registerLazyModule(key: string): Promise<void> {
  const store = getStore()
  if (store.has(key)) return
  const load = lazyModuleLoaders[key as LazyModuleKey]
  if (!load) {
    throw new Error(`Module ${key} doesn't define, possible values - ${Object.keys(lazyModuleLoaders).join()}`)
  }
  const { module } = await load()
  if (!store.has(key)) store.register(key as keyof Modules, module as never)
}

/** The modules that every page needs. */
export const registerDefaultLazyModules = () => registerAll(defaultLazyModules)
export const registerAllLazyModules = () => registerAll(Object.keys(lazyModuleLoaders))

/** What the configuration lists for a page family; the first key that the family's name contains counts. */
export function lazyModulesForRoute(rootComponent = '', { modules }: BuildConfig) {
  const family = Object.keys(modules.lazyLoad).find(key => rootComponent.includes(key))
  return (family && modules.lazyLoad[family]) || []
}
export const registerLazyModulesForRoute = (rootComponent: string | undefined, config: BuildConfig) =>
  registerAll(lazyModulesForRoute(rootComponent, config))
