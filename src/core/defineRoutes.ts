import type { RouteMeta } from 'vue-router'

declare module 'vue-router' {
  interface RouteMeta {
    /** The kind of page, such as "catalog": it says which store modules the page needs. */
    rootComponent?: string
    /** "default" when absent. */
    layout?: 'default' | 'minimal' | 'empty'
    requiresAuth?: boolean
    title?: string
    description?: string
  }
}

/** A route for the router. Exact types of `component` and `beforeEnter` would depend on the names of all routes. */
interface Route<Name extends string> {
  name: Name
  path: string
  component: () => Promise<unknown>
  alias?: string[]
  props?: Record<string, unknown>
  meta?: RouteMeta
  beforeEnter?: unknown
}

/** An area's table of routes. Their names become a type: a link to a name that is not there doesn't compile. */
export const defineRoutes = <Name extends string>(routes: Route<Name>[]) => routes
