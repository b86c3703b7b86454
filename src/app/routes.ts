import type {
  RouteLocationNormalized,
  RouteLocationResolved,
  RouteParamsGeneric,
  RouteParamsRawGeneric,
  RouteRecordInfo,
  RouteRecordRaw,
} from 'vue-router'
import { accountRoutes } from '@/account/routes'
import { cartRoutes } from '@/cart/routes'
import { catalogRoutes } from '@/catalog/routes'
import { checkoutRoutes } from '@/checkout/routes'
import { contentRoutes } from '@/content/routes'
import type { BuildConfig } from '@/core/config'
import { defineRoutes } from '@/core/defineRoutes'
import type { CmsRoute } from '@/data/records/content'
import { productRoutes } from '@/product/routes'
import { wishlistRoutes } from '@/wishlist/routes'

type RouteName = (typeof fixedRoutes)[number]['name']

declare module 'vue-router' {
  interface TypesConfig {
    RouteNamedMap: Record<RouteName, RouteRecordInfo<RouteName, string, RouteParamsRawGeneric, RouteParamsGeneric>>
  }
}

const DynamicCmsPage = () => import('@/content/pages/DynamicCmsPage.vue')

/** The prefix of each city that has one, with `postfix` behind it: "/kazan/brands". */
export const cityPrefixPaths = (config: BuildConfig, postfix = '') =>
  config.bxCity.cityList.flatMap(({ prefix_url }) => (prefix_url ? [`/${prefix_url}${postfix}`] : []))

/** For an address that matches several, the first one counts. */
const fixedRoutes = [
  ...cartRoutes,
  ...checkoutRoutes,
  ...accountRoutes,
  ...wishlistRoutes,
  ...catalogRoutes,
  ...productRoutes,
  ...contentRoutes,
  ...defineRoutes([
    { name: 'page-not-found', path: '/:pathMatch(.*)*', component: () => import('./frame/PageNotFound.vue') },
  ]),
]

/** A page of the editors has the same content in every city. */
export function contentRoute(config: BuildConfig, route: CmsRoute): RouteRecordRaw {
  const prefix = cityPrefixPaths(config).find(start => `${route.path}/`.startsWith(`${start}/`)) ?? ''
  const path = route.path.slice(prefix.length) || '/'
  return {
    name: route.path,
    meta: route.meta,
    path,
    component: DynamicCmsPage,
    alias: cityPrefixPaths(config, path),
  }
}

/**
 * For "/brands", the router would prefer the route `/:prefix_url?` to `/:prefix_url?/brands`. So each path with the
 * optional city also gets an alias without it.
 */
function withBarePath(route: RouteRecordRaw): RouteRecordRaw {
  const segment = '/:prefix_url?'
  if (!route.path.startsWith(`${segment}/`)) return route
  return { ...route, alias: [route.path.slice(segment.length), ...(route.alias ?? [])] }
}

/** All routes of the app. For an address that matches several, the first one counts. */
export const createRoutes = (config: BuildConfig, cmsRoutes: CmsRoute[]): RouteRecordRaw[] =>
  [
    { name: 'dynamic_page', path: '/page-one-column-pwa', component: DynamicCmsPage },
    ...cmsRoutes.map(route => contentRoute(config, route)),
    ...(fixedRoutes as RouteRecordRaw[]),
  ].map(withBarePath)

/**
 * Whether a fixed route has this address. The home page's route matches every single segment, but only cities count.
 */
export const isClaimed = (
  { name, params }: RouteLocationNormalized | RouteLocationResolved,
  { bxCity }: BuildConfig,
) =>
  name === 'home'
    ? !params.prefix_url || bxCity.cityList.some(city => city.prefix_url === params.prefix_url)
    : name !== 'page-not-found'
