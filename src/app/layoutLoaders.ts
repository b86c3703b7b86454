import type { Component, ComponentCustomOptions } from 'vue'
import DefaultLayout from './layouts/DefaultLayout.vue'

type Layout = Component & Pick<ComponentCustomOptions, 'asyncDataLayout'>

/** The frame around a page, by the `layout` of its route; most pages use the first. */
export const layoutLoaders: Record<'default' | 'empty' | 'minimal', () => Promise<Layout>> = {
  default: async () => DefaultLayout,
  empty: async () => (await import('./layouts/EmptyLayout.vue')).default,
  minimal: async () => (await import('./layouts/MinimalLayout.vue')).default,
}
