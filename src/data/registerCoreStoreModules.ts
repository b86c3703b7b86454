/*
 * Lists the store modules that are present from the start and registers them with a store. The
 * record's type asks for each key of `Modules` that isn't a `LazyModuleKey`, so a new module that
 * is in neither place doesn't compile. Several entries are the every-page part of a larger module,
 * put under that module's full key.
 */
import type { LazyModuleKey } from './lazyModules'
import { attribute } from './modules/attribute'
import { bannerSlider } from './modules/banner-slider'
import { basketOnEveryPage } from './modules/basket/basket.everyPage'
import { categoryOnEveryPage } from './modules/category/category.everyPage'
import { claims } from './modules/claims'
import { clientDevice } from './modules/client-device'
import { cmsBlock } from './modules/cmsBlock'
import { cmsPage } from './modules/cmsPage'
import { configs } from './modules/configs'
import { geo } from './modules/geo'
import { homepageOnEveryPage } from './modules/homepage/homepage.everyPage'
import { notification } from './modules/notification'
import { productOnEveryPage } from './modules/product/product.everyPage'
import { pushNotifications } from './modules/push-notifications'
import { search } from './modules/search'
import { ui } from './modules/ui'
import { url } from './modules/url/url'
import { userOnEveryPage } from './modules/user/user.everyPage'
import { versions } from './modules/versions'
import { wishlist } from './modules/wishlist'
import type { Module, Modules, Store } from './store'

/**
 * The modules that every page has, in the order in which they are set up. All others, and the rest of those that are
 * only there in part: lazyModules.ts.
 */
export const coreModules: Record<Exclude<keyof Modules, LazyModuleKey>, Pick<Module, 'state'>> = {
  configs,
  'client-device': clientDevice,
  geo,
  ui,
  url,
  basket: basketOnEveryPage,
  user: userOnEveryPage,
  category: categoryOnEveryPage,
  product: productOnEveryPage,
  attribute,
  search,
  'banner-slider': bannerSlider,
  cmsPage,
  cmsBlock,
  versions,
  homepage: homepageOnEveryPage,
  wishlist,
  claims,
  notification,
  'push-notifications': pushNotifications,
}

/**
 * Registrations start in the record's order, which `Object.entries` keeps for these keys. None
 * waits for the one before it, so a module can't rely on another's asynchronous set-up being done.
 * The promise resolves once all are registered and rejects with the first failure.
 */
export async function registerCoreStoreModules(store: Store) {
  const modules = Object.entries(coreModules) as [keyof Modules, Module][]
  await Promise.all(modules.map(([key, module]) => store.register(key, module as never)))
}
