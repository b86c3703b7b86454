import { type Application, isServer } from '@/app/application'
import { keyValueStorage } from './keyValueStorage'
import { attribute } from './modules/attribute'
import { bannerSlider } from './modules/banner-slider'
import { basket } from './modules/basket'
import { category } from './modules/category'
import { clientDevice } from './modules/client-device'
import { cmsBlock } from './modules/cmsBlock'
import { cmsPage } from './modules/cmsPage'
import { configs } from './modules/configs'
import { geo } from './modules/geo'
import { homepage } from './modules/homepage'
import { podeliWidget } from './modules/podeli-widget'
import { product } from './modules/product'
import { search } from './modules/search'
import { shoppingCenters } from './modules/shoppingCenters'
import { stretchMarks } from './modules/stretch-marks'
import { ui } from './modules/ui'
import { url } from './modules/url'
import { user } from './modules/user'
import { versions } from './modules/versions'
import type { Modules, Store } from './store'

/** The modules that every page has; the others load with the pages that need them. */
const coreModules: Partial<Modules> = {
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
}

export function registerCoreStoreModules({ store, router }: Pick<Application, 'store' | 'router'>) {
  for (const [key, module] of Object.entries(coreModules)) store.register(key as keyof Modules, module)
  if (isServer) return

  saveCurrentCity(store)
  if (store.state.config.crossDomainHost) {
    import('./urlRouteGuard').then(({ urlRouteGuard }) => router.beforeEach(urlRouteGuard)).catch(() => {})
  }
  // The status with which a page arrived holds for that page only.
  router.afterEach((_to, _from, failure) => {
    if (failure) return
    if (store.state.ui.errorCount) store.commit('ui/setErrorStatus', 0)
    else store.commit('ui/errorCount')
  })
}

function saveCurrentCity(store: Store) {
  store.subscribe(({ type }) => {
    if (type !== 'geo/UPDATE_CURRENT_CITY') return
    keyValueStorage.setItem('selected-city', JSON.stringify(store.state.geo.currentCity))
  })
}
