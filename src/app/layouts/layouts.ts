import { type Component, type ComponentCustomOptions, shallowReactive } from 'vue'
import DefaultLayout from './DefaultLayout.vue'

type Layout = Component & Pick<ComponentCustomOptions, 'asyncDataLayout'>

const loaders: Record<string, () => Promise<{ default: Layout }>> = {
  empty: () => import('./EmptyLayout.vue'),
  minimal: () => import('./MinimalLayout.vue'),
}
const loaded = shallowReactive<Record<string, Layout>>({ default: DefaultLayout })

/** The frame around a page, by the `layout` of its route; most pages use the first. */
export const getLayout = (name = 'default'): Layout => loaded[name] ?? DefaultLayout

/** Wait for it before the page shows: a layout that loads later could not hydrate the server's markup. */
export async function loadLayout(name = 'default'): Promise<Layout> {
  const load = loaders[name]
  if (load) loaded[name] ??= (await load()).default
  return getLayout(name)
}
