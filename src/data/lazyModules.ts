import { getStore } from '@/core/application'
import type { BuildConfig } from '@/core/config'
import type { Module, Store } from './store'

/**
 * Feature modules load when one of their actions is first dispatched, and with a page from the server that has their
 * state. What a page reads without dispatching anything is listed in the configuration under `modules.lazyLoad`.
 */
const lazyModuleLoaders = {
  bonuses: async () => (await import('./modules/bonuses/bonuses')).bonuses,
  'vl-checkout': async () => (await import('./modules/vl-checkout/vl-checkout')).vlCheckout,
  returns: async () => (await import('./modules/returns/returns')).returns,
  actions: async () => (await import('./modules/actions')).actions,
  reviews: async () => (await import('./modules/reviews/reviews')).reviews,
  delivery: async () => (await import('./modules/delivery/delivery')).delivery,
  shoppingCenters: async () => (await import('./modules/shoppingCenters')).shoppingCenters,
  'podeli-widget': async () => (await import('./modules/podeli-widget')).podeliWidget,
  'stretch-marks': async () => (await import('./modules/stretch-marks')).stretchMarks,
}
export type LazyModuleKey = keyof typeof lazyModuleLoaders

/** Every page has a part of these (registerCoreStoreModules.ts). The whole module comes as feature modules do. */
const wholeModuleLoaders = {
  basket: async () => (await import('./modules/basket/basket')).basket,
  category: async () => (await import('./modules/category/category')).category,
  homepage: async () => (await import('./modules/homepage/homepage')).homepage,
  product: async () => (await import('./modules/product/product')).product,
  user: async () => (await import('./modules/user/user')).user,
}
const loaders = { ...lazyModuleLoaders, ...wholeModuleLoaders } as Record<string, () => Promise<Module>>

export async function loadLazyModule(key: string): Promise<Module> {
  const load = Object.hasOwn(loaders, key) && loaders[key]
  if (load) return load()
  throw new Error(`Module ${key} doesn't define, possible values - ${Object.keys(loaders).join()}`)
}

const registerLazyModule = (key: string) => getStore().need(key)
const registerAll = async (keys: string[]) => void (await Promise.all(keys.map(registerLazyModule)))
export const registerAllLazyModules = () => registerAll(Object.keys(loaders))

/** In a browser: the feature modules whose state came with a page from the server. */
export const registerFoundModules = ({ state }: Store) =>
  registerAll(Object.keys(lazyModuleLoaders).filter(key => key in state))

/** What the configuration lists for a page's `rootComponent`: the first key that is a word of it counts. */
function lazyModulesForRoute(rootComponent = '', { modules }: BuildConfig) {
  const words = rootComponent.split(/\W+/)
  const family = Object.keys(modules.lazyLoad).find(key => words.includes(key))
  return (family && modules.lazyLoad[family]) || []
}
export const registerLazyModulesForRoute = (rootComponent: string | undefined, config: BuildConfig) =>
  registerAll(lazyModulesForRoute(rootComponent, config))
