import { type App, computed, type InjectionKey, inject, reactive } from 'vue'
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import type { BuildConfig } from '@/app/config'

/** Every module adds itself: `declare module '@/data/store' { interface Modules { geo: typeof geo } }` */
export interface Modules {}

/** A large module may load its actions at the first dispatch: `actions: () => import('./user.actions')`. */
type At<T, K> = K extends keyof T ? ([K, T[K]] extends ['actions', () => Promise<infer Loaded>] ? Loaded : T[K]) : never
type Part = 'getters' | 'mutations' | 'actions'
type Key<P extends Part> = { [M in keyof Modules]: `${M}/${keyof At<Modules[M], P> & string}` }[keyof Modules]
type Member<P extends Part, K> = K extends `${infer M}/${infer N}` ? At<At<At<Modules, M>, P>, N> : never
type Payload<F> = F extends (first: never, ...payload: infer A) => unknown ? A : never
type Result<F> = F extends (...all: never[]) => infer R ? R : never
type GetterTable = { readonly [K in Key<'getters'>]: Result<Member<'getters', K>> }

export interface StoreView {
  storeCode: string
  i18n: BuildConfig['i18n']
}

type CurrentRoute = Pick<
  RouteLocationNormalizedLoaded,
  'name' | 'path' | 'fullPath' | 'params' | 'query' | 'meta' | 'hash'
>

/** What belongs to no module. */
export interface RootState {
  config: BuildConfig
  /** The current route and the one before it, kept in step with the router. */
  route: CurrentRoute & { from?: CurrentRoute }
  version: string
  /** When the first page was drawn, in milliseconds: `useClock` reads it. */
  renderedAt: number
  storeView: StoreView
  __DEMO_MODE__: boolean
}
export type State = RootState & { [M in keyof Modules]: Result<At<Modules[M], 'state'>> }
/** An interface on purpose: with a mapped type, `{ getters }: Store` in a module would be a circular type. */
export interface Getters extends GetterTable {}
export type Mutation = { type: Key<'mutations'>; payload: unknown }

export interface Store {
  readonly state: State
  readonly getters: Getters
  commit<K extends Key<'mutations'>>(type: K, ...payload: Payload<Member<'mutations', K>>): void
  dispatch<K extends Key<'actions'>>(
    type: K,
    ...payload: Payload<Member<'actions', K>>
  ): Promise<Awaited<Result<Member<'actions', K>>>>
  has(key: string): boolean
  /** Adds a module. A state that a server rendering left under its key stays. */
  register<M extends keyof Modules>(key: M, module: Modules[M]): void
  unregister(key: keyof Modules): void
  subscribe(watcher: (mutation: Mutation) => void): () => void
  replaceState(state: Partial<State>): void
  install(app: App): void
}

const injectionKey: InjectionKey<Store> = Symbol('store')
/** The store, in a component's setup. */
export const useStore = (): Store => inject(injectionKey)!

type Call = (first: unknown, second?: unknown) => unknown
type LateActions = () => Promise<Record<string, Call>>
type Module = { state: () => object; actions?: Record<string, Call> | LateActions } & Partial<
  Record<'getters' | 'mutations', Record<string, Call>>
>

/** Without a connection an action's code can't come: that fails as the action's own call would. */
const load = (actions: LateActions) =>
  actions().catch(cause => {
    throw new Error('Network Error', { cause })
  })

/** Begins with what it is given: root state, and the module states that a server rendering left. */
export function createStore(initial: Partial<State> = {}): Store {
  const state = reactive<Record<string, unknown>>({ ...initial })
  const getters: Record<string, unknown> = {}
  const modules = new Map<string, Module>()
  const watchers = new Set<(mutation: Mutation) => void>()

  function find(part: 'mutations' | 'actions', type: string, members?: Record<string, Call>) {
    const member = members?.[type.slice(type.indexOf('/') + 1)]
    if (!member) throw new Error(`Unknown ${part.slice(0, -1)} "${type}"`)
    return member
  }
  const keyOf = (type: string) => type.slice(0, type.indexOf('/'))

  const store = {
    state,
    getters,
    commit(type: string, payload?: unknown) {
      const key = keyOf(type)
      find('mutations', type, modules.get(key)?.mutations)(state[key], payload)
      for (const watcher of watchers) watcher({ type, payload } as Mutation)
    },
    async dispatch(type: string, payload?: unknown) {
      const actions = modules.get(keyOf(type))?.actions
      return find('actions', type, typeof actions === 'function' ? await load(actions) : actions)(store, payload)
    },
    has: (key: string) => modules.has(key),
    register(key: string, module: Module) {
      modules.set(key, module)
      state[key] ??= module.state()
      for (const [name, read] of Object.entries(module.getters ?? {})) {
        const value = computed(() => read(state[key], store))
        Object.defineProperty(getters, `${key}/${name}`, { get: () => value.value, configurable: true })
      }
    },
    unregister(key: string) {
      for (const name in modules.get(key)?.getters) delete getters[`${key}/${name}`]
      modules.delete(key)
      delete state[key]
    },
    subscribe(watcher: (mutation: Mutation) => void) {
      watchers.add(watcher)
      return () => watchers.delete(watcher)
    },
    replaceState: (next: object) => void Object.assign(state, next),
    install(app: App) {
      app.provide(injectionKey, store as unknown as Store)
      app.config.globalProperties.$store = store as unknown as Store
    },
  }
  return store as unknown as Store
}

declare module 'vue' {
  interface ComponentCustomProperties {
    $store: Store
  }
}
