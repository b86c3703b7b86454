import type { RouteMeta } from 'vue-router'

declare module 'vue-router' {
  interface RouteMeta {
    /** The page family: feature modules are loaded by it. */
    rootComponent?: string
    /** "default" when absent. */
    layout?: 'default' | 'minimal' | 'empty'
    requiresAuth?: boolean
    title?: string
    description?: string
  }
}

/** A route as the router has it. What would lead back to the names of all routes, its type leaves open. */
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
