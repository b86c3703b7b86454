import type { LazyModuleKey } from './lazyModules'
import { attribute } from './modules/attribute'
import { bannerSlider } from './modules/banner-slider'
import { basket } from './modules/basket'
import { category } from './modules/category'
import { claims } from './modules/claims'
import { clientDevice } from './modules/client-device'
import { cmsBlock } from './modules/cmsBlock'
import { cmsPage } from './modules/cmsPage'
import { configs } from './modules/configs'
import { geo } from './modules/geo'
import { homepage } from './modules/homepage'
import { notification } from './modules/notification'
import { podeliWidget } from './modules/podeli-widget'
import { product } from './modules/product'
import { pushNotifications } from './modules/push-notifications'
import { search } from './modules/search'
import { shoppingCenters } from './modules/shoppingCenters'
import { stretchMarks } from './modules/stretch-marks'
import { ui } from './modules/ui'
import { url } from './modules/url'
import { user } from './modules/user'
import { versions } from './modules/versions'
import { wishlist } from './modules/wishlist'
import type { Module, Modules, Store } from './store'

/** The modules that every page has, in the order in which they are set up. All others: lazyModules.ts. */
const coreModules: Omit<Modules, LazyModuleKey> = {
  configs,
  'client-device': clientDevice,
  geo,
  ui,
  'podeli-widget': podeliWidget,
  url,
  basket,
  shoppingCenters,
  user,
  category,
  product,
  attribute,
  search,
  'banner-slider': bannerSlider,
  cmsPage,
  cmsBlock,
  versions,
  homepage,
  'stretch-marks': stretchMarks,
  wishlist,
  claims,
  notification,
  'push-notifications': pushNotifications,
}

export async function registerCoreStoreModules(store: Store) {
  const modules = Object.entries(coreModules) as [keyof Modules, Module][]
  await Promise.all(modules.map(([key, module]) => store.register(key, module as never)))
}
