import { type App, computed, type InjectionKey, inject, reactive, toRaw } from 'vue'
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { type Application, getApplication } from '@/core/application'
import type { BuildConfig } from '@/core/config'
import type { LazyModuleKey } from './lazyModules'

/** Every module adds itself: `declare module '@/data/store' { interface Modules { geo: typeof geo } }` */
export interface Modules {}

/**
 * Actions may load when one of them is first called: all in one file, `actions: () => import('./geo.actions')`, or a
 * large module's in several, each with `...lazyActions(() => import('./user.signIn'), 'login', 'register')`.
 */
type At<T, K> = K extends keyof T ? ([K, T[K]] extends ['actions', () => Promise<infer Loaded>] ? Loaded : T[K]) : never
type Part = 'getters' | 'mutations' | 'actions'
type Key<P extends Part> = { [M in keyof Modules]: `${M}/${keyof At<Modules[M], P> & string}` }[keyof Modules]
type Member<P extends Part, K> = K extends `${infer M}/${infer N}` ? At<At<At<Modules, M>, P>, N> : never
type Payload<F> = F extends (first: never, ...payload: infer A) => unknown ? A : never
type Result<F> = F extends (...all: never[]) => infer R ? R : never
type GetterTable = { readonly [K in Key<'getters'>]: Result<Member<'getters', K>> }

interface StoreView {
  storeCode: string
  i18n: BuildConfig['i18n']
}

type CurrentRoute = Pick<
  RouteLocationNormalizedLoaded,
  'name' | 'path' | 'fullPath' | 'params' | 'query' | 'meta' | 'hash'
>

/** What belongs to no module. */
interface RootState {
  config: BuildConfig
  /** The current route and the one before it, kept in step with the router. */
  route: CurrentRoute & { from?: CurrentRoute }
  version: string
  /** When the first page was drawn, in milliseconds: `useClock` reads it. */
  renderedAt: number
  storeView: StoreView
  __DEMO_MODE__: boolean
}
type StateOf<M extends keyof Modules> = Result<At<Modules[M], 'state'>>
/** The state of a feature module is there only on pages that need the module, or once an action of it was dispatched. */
export type State = RootState & { [M in Exclude<keyof Modules, LazyModuleKey>]: StateOf<M> } & {
  [M in LazyModuleKey]?: StateOf<M>
}
/** An interface on purpose: with a mapped type, `{ getters }: Store` in a module would be a circular type. */
export interface Getters extends GetterTable {}
export type Mutation = { type: Key<'mutations'>; payload: unknown }
/** What a mutation is given: nothing, or one value. */
export type MutationPayload<K extends Mutation['type']> = Payload<Member<'mutations', K>>

export interface Store {
  readonly state: State
  readonly getters: Getters
  commit<K extends Key<'mutations'>>(type: K, ...payload: Payload<Member<'mutations', K>>): void
  /** A feature module that isn't there yet is registered first. */
  dispatch<K extends Key<'actions'>>(
    type: K,
    ...payload: Payload<Member<'actions', K>>
  ): Promise<Awaited<Result<Member<'actions', K>>>>
  has(key: string): boolean
  /** Adds a module, and resolves once its set-up is done. What a server rendering left of its state stays. */
  register<M extends keyof Modules>(key: M, module: Modules[M]): Promise<void>
  /** Makes sure that a module is there, and whole. */
  need(key: string): Promise<void>
  subscribe(watcher: (mutation: Mutation) => void): () => void
  replaceState(state: Partial<State>): void
  install(app: App): void
  /** The next page is prepared in a draft, while the page before still shows the store. */
  draft(...modules: (keyof Modules)[]): Draft
}

/** The store with copies of some modules. All else that is done here is done to the store itself. */
export interface Draft extends Store {
  /** Repeats in the store, at once, all that was done to the copies. Later changes go there directly, while `isWanted`. */
  enter(isWanted: () => boolean): void
}

declare module '@/core/application' {
  interface Application {
    store: Store
  }
}

const injectionKey: InjectionKey<Store> = Symbol('store')
/** The store, in a component's setup. */
export const useStore = (): Store => inject(injectionKey)!

type Call = (first: unknown, second?: unknown) => unknown
type LazyActions = () => Promise<Record<string, Call>>
export type Module = {
  state: () => object
  actions?: Record<string, Call> | LazyActions
  /** Runs once the module is registered: for router guards, listeners, first data. Registration waits for it. */
  setup?(application: Application): unknown
  /** Only what the page's frame needs of a module: the whole one takes its place once more of it is needed. */
  isPart?: boolean
} & Partial<Record<'getters' | 'mutations', Record<string, Call>>>

/** Code couldn't load without a connection. The text is that of a failed call, but nothing was sent. */
export class CodeLost extends Error {}
export const loadCode = <File>(file: () => Promise<File>) =>
  file().catch(cause => {
    throw new CodeLost('Network Error', { cause })
  })

/** Some actions of a module, in a file that loads when one of them is first called. */
export function lazyActions<File extends object, Name extends keyof File & string>(
  file: () => Promise<File>,
  ...names: Name[]
): Pick<File, Name> {
  const actions = names.map(name => [
    name,
    async (store: unknown, payload: unknown) => ((await loadCode(file))[name] as Call)(store, payload),
  ])
  return Object.fromEntries(actions)
}

/** Copies a module's state, and the records directly in it: mutations of a draft write no deeper. */
const copyState = (state: object) =>
  Object.fromEntries(
    Object.entries(toRaw(state)).map(([name, held]) => [name, held?.constructor === Object ? { ...held } : held]),
  )

const noModules = async (key: string): Promise<Module> => {
  throw new Error(`Unknown module "${key}"`)
}

/**
 * Begins with what it is given: root state, and the module states that a server rendering left. `loadModule` loads a
 * module when it is first needed.
 */
export function createStore(initial: Partial<State> = {}, loadModule = noModules): Store {
  const state = reactive<Record<string, unknown>>({ ...initial })
  const modules = new Map<string, Module>()
  const getters: Record<string, unknown> = import.meta.env.DEV ? new Proxy({}, { get: getOrRefuse }) : {}
  const watchers = new Set<(mutation: Mutation) => void>()
  const lazyModules = new Map<string, Promise<void>>()

  function find(part: 'mutations' | 'actions', type: string, members?: Record<string, Call>) {
    const member = members?.[type.slice(type.indexOf('/') + 1)]
    if (!member) throw new Error(`Unknown ${part.slice(0, -1)} "${type}"`)
    return member
  }
  const keyOf = (type: string) => type.slice(0, type.indexOf('/'))
  const mutate = (states: Record<string, unknown>, type: string, payload: unknown) =>
    find('mutations', type, modules.get(keyOf(type))?.mutations)(states[keyOf(type)], payload)
  const isWhole = (key: string) => modules.has(key) && !modules.get(key)!.isPart

  /** Refuses, in development, a getter whose module isn't loaded: it would quietly give nothing, even afterwards. */
  function getOrRefuse(held: object, name: string) {
    if (String(name).includes('/') && !(name in held) && !isWhole(keyOf(name))) {
      throw new Error(`"${name}" is not loaded: name its module for this family of pages in the configuration`)
    }
    return Reflect.get(held, name)
  }

  async function act(given: object, type: string, payload: unknown) {
    const key = keyOf(type)
    const isInPart = Object.hasOwn(modules.get(key)?.actions ?? {}, type.slice(key.length + 1))
    if (!isWhole(key) && !isInPart) await store.need(key)
    const actions = modules.get(key)?.actions
    return find('actions', type, typeof actions === 'function' ? await loadCode(actions) : actions)(given, payload)
  }
  /** Actions are given the store, or its draft, in which they were called. */
  function dispatch(given: object, type: string, payload: unknown) {
    const result = act(given, type, payload).catch(failure => {
      // A failure with a cause was already reported, or no connection was there: who doesn't wait needn't catch it.
      if (failure instanceof Error && failure.cause) result.catch(() => {})
      throw failure
    })
    return result
  }

  function makeDraft(...keys: string[]) {
    const copies = Object.fromEntries(keys.map(key => [key, copyState(state[key] as object)]))
    const done: { type: string; payload: unknown }[] = []
    let isWanted: (() => boolean) | undefined
    const isCopied = (key: string) => !isWanted && Object.hasOwn(copies, key)

    const draft = {
      ...store,
      state: new Proxy(state, { get: (all, key: string) => (isCopied(key) ? copies : all)[key] }),
      getters: new Proxy(getters, {
        get(all, type: string) {
          const key = keyOf(type)
          if (!isCopied(key)) return all[type]
          return modules.get(key)!.getters![type.slice(key.length + 1)]!(copies[key], draft)
        },
      }),
      commit(type: string, payload?: unknown) {
        const key = keyOf(type)
        if (isCopied(key)) {
          mutate(copies, type, payload)
          done.push({ type, payload })
        } else if (!Object.hasOwn(copies, key) || isWanted!()) store.commit(type, payload)
      },
      dispatch: (type: string, payload?: unknown): Promise<unknown> => dispatch(draft, type, payload),
      enter(isStillWanted: () => boolean) {
        isWanted = isStillWanted
        for (const { type, payload } of done) store.commit(type, payload)
      },
    }
    return draft
  }

  const store = {
    state,
    getters,
    commit(type: string, payload?: unknown) {
      mutate(state, type, payload)
      for (const watcher of watchers) watcher({ type, payload } as Mutation)
    },
    dispatch: (type: string, payload?: unknown): Promise<unknown> => dispatch(store, type, payload),
    has: (key: string) => modules.has(key),
    async register(key: string, module: Module) {
      if (!modules.has(key)) state[key] = { ...module.state(), ...(state[key] as object) }
      modules.set(key, module)
      for (const [name, read] of Object.entries(module.getters ?? {})) {
        const value = computed(() => read(state[key], store))
        Object.defineProperty(getters, `${key}/${name}`, { get: () => value.value, configurable: true })
      }
      await module.setup?.(getApplication())
    },
    async need(key: string) {
      if (isWhole(key) && !lazyModules.has(key)) return
      if (!lazyModules.has(key)) {
        const registered = loadCode(() => loadModule(key)).then(module => store.register(key, module))
        lazyModules.set(key, registered)
        registered.catch(() => lazyModules.delete(key))
      }
      await lazyModules.get(key)
    },
    subscribe(watcher: (mutation: Mutation) => void) {
      watchers.add(watcher)
      return () => watchers.delete(watcher)
    },
    replaceState: (next: object) => void Object.assign(state, next),
    install: (app: App) => void app.provide(injectionKey, store as unknown as Store),
    draft: makeDraft,
  }
  return store as unknown as Store
}
