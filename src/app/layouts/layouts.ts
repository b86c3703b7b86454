import { type Component, type ComponentCustomOptions, shallowReactive } from 'vue'
import DefaultLayout from './DefaultLayout.vue'

type Layout = Component & Pick<ComponentCustomOptions, 'asyncDataLayout'>

const loaders: Record<string, () => Promise<{ default: Layout }>> = {
  empty: () => import('./EmptyLayout.vue'),
  minimal: () => import('./MinimalLayout.vue'),
}
const loaded = shallowReactive<Record<string, Layout>>({ default: DefaultLayout })

/** The layout that a route names, which is the frame around its page. Most pages use the default. */
export const getLayout = (name = 'default'): Layout => loaded[name] ?? DefaultLayout

/** Has to be awaited before the page shows: a layout that comes later couldn't hydrate the server's markup. */
export async function loadLayout(name = 'default'): Promise<Layout> {
  const load = loaders[name]
  if (load) loaded[name] ??= (await load()).default
  return getLayout(name)
}
